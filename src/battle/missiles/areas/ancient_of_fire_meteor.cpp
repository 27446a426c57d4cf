#include "ancient_of_fire_meteor.h"

REGISTER_COMPONENT(AncientOfFireMeteor)

void AncientOfFireMeteor::Init(float amount, const Vec3& destination, BaseUnit* caster, BaseUnit* at,
                               const Delegate<const Vec3&>& onFlyFinish) {
    damage = amount;
    shooter = caster;
    target = at;
    m_onLand = onFlyFinish;
    Fly(at ? at->EffectPoint() : destination);
}

bool AncientOfFireMeteor::UpdateDestination(Vec3& aim) {
    if (target && target->isDead) target = nullptr;
    if (target) aim = target->EffectPoint();
    return true;
}

void AncientOfFireMeteor::OnArrive() {
    const Vec3 place = GetNode().Position();
    if (target) {
        ShowHit(*target);
        if (damage > 0) AttackAsShooter(*target, {damage, DamageType::MAGIC, AttackType::RANGED});
    } else ShowHit(place);
    std::exchange(m_onLand, {})(place);
    ReturnToPool();
}
