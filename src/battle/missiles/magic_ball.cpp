#include "magic_ball.h"

REGISTER_COMPONENT(MagicBall)

void MagicBall::Init(float newDamage, BaseUnit* caster, BaseUnit* victim, const UnitCallback& onFlightEnd, bool isLarge,
                     float delay) {
    if (!victim) return ReturnToPool();
    damage = newDamage;
    shooter = caster;
    target = victim;
    m_onFlightEnd = onFlightEnd;
    Fly(victim->EffectPoint(), delay);
    if (isLarge) ShowPicture(kLargeSize);
}

bool MagicBall::UpdateDestination(Vec3& destination) {
    if (target) destination = target->EffectPoint();
    return target;
}

void MagicBall::OnArrive() {
    const UnitCallback callback = std::exchange(m_onFlightEnd, {});
    BaseUnit& victim = *target;
    ShowHit(victim);
    AttackAsShooter(victim, {damage, damageType, attackType});
    callback(&victim);
    ReturnToPool();
}

void MagicBall::OnTargetLost() {
    std::exchange(m_onFlightEnd, {})(nullptr);
    ReturnToPool();
}
