#include "shock_wave.h"

#include "base/layer_constants.h"

REGISTER_COMPONENT(ShockWave)

void ShockWave::Init(float newDamage, float radius, BaseUnit* attacker) {
    constexpr float kLifetime = 0.5f;
    damage = newDamage;
    shooter = attacker;
    Get<Collider>()->SetRadius(radius);
    SetLayer(LayerConstants::ENEMY_ONLY);
    Effect::Launch(id, GetNode().Position(), radius);
    Invoke<&ShockWave::ReturnToPool>(kLifetime);
}

void ShockWave::OnTouch(BaseUnit& unit) {
    if (!unit.IsType(UnitType::FLY)) AttackAsShooter(unit, {damage, DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME});
}
