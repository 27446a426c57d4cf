#include "ancient_of_fire_meteor.h"

REGISTER_COMPONENT(AncientOfFireMeteor)

void AncientOfFireMeteor::Init(float newDamage, const Vec3& destination, BaseUnit* caster, BaseUnit* victim,
                               const Delegate<const Vec3&>& onLand) {
    damage = newDamage;
    shooter = caster;
    target = victim;
    m_onLand = onLand;
    Fly(victim ? victim->EffectPoint() : destination);
}

bool AncientOfFireMeteor::UpdateDestination(Vec3& newDestination) {
    if (target && target->isDead) target = nullptr;
    if (target) newDestination = target->EffectPoint();
    return true;
}

void AncientOfFireMeteor::OnArrive() {
    const Vec3 place = GetNode().Position();
    if (target) {
        ShowHit(*target);
        if (damage > 0) AttackAsShooter(*target, {damage, DamageType::MAGIC, AttackType::RANGED});
    } else {
        ShowHit(place);
    }
    std::exchange(m_onLand, {})(place);
    ReturnToPool();
}
