#include "rock_spike.h"

#include "base/layer_constants.h"

REGISTER_COMPONENT(RockSpike)

void RockSpike::Init(float newDamage, BaseUnit* attacker, BaseUnit* victim) {
    damage = newDamage;
    shooter = attacker;
    target = victim;
    SetLayer(LayerConstants::ENEMY_ONLY);
    Effect::Launch(id, GetNode().Position());
    Invoke<&RockSpike::ReturnToPool>(damageTime);
}

void RockSpike::OnTouch(BaseUnit& unit) {
    AttackAsShooter(unit, {damage, DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME});
}
