#include "shock_wave.h"

#include "base/layer_constants.h"

REGISTER_COMPONENT(ShockWave)

void ShockWave::Init(float amount, float radius, BaseUnit* by) {
    constexpr float kTime = 0.5f;
    damage = amount;
    shooter = by;
    Get<Collider>()->SetRadius(radius);
    SetLayer(LayerConstants::ENEMY_ONLY);
    Effect::Launch(id, GetNode().Position(), radius);
    Invoke<&ShockWave::ReturnToPool>(kTime);
}

void ShockWave::OnTouch(BaseUnit& unit) {
    if (!unit.IsType(UnitType::FLY)) AttackAsShooter(unit, {damage, DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME});
}
