#include "magic_ball.h"

REGISTER_COMPONENT(MagicBall)

void MagicBall::Init(float amount, BaseUnit* caster, BaseUnit* at, const UnitCallback& onFlyFinish, bool isMarked,
                     float delay) {
    if (!at) return ReturnToPool();
    damage = amount;
    shooter = caster;
    target = at;
    m_onFlyFinish = onFlyFinish;
    Fly(at->EffectPoint(), delay);
    if (constexpr float kMarked = 1.35f; isMarked) ShowPicture(kMarked);
}

bool MagicBall::UpdateDestination(Vec3& aim) {
    if (target) aim = target->EffectPoint();
    return target;
}

void MagicBall::OnArrive() {
    const UnitCallback told = std::exchange(m_onFlyFinish, {});
    BaseUnit& victim = *target;
    ShowHit(victim);
    AttackAsShooter(victim, {damage, damageType, attackType});
    told(&victim);
    ReturnToPool();
}

void MagicBall::OnTargetLost() {
    std::exchange(m_onFlyFinish, {})(nullptr);
    ReturnToPool();
}
