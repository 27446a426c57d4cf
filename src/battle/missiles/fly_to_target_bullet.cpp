#include "fly_to_target_bullet.h"

REGISTER_COMPONENT(FlyToTargetBullet)

void FlyToTargetBullet::Init(float pace, BaseUnit* at, const UnitCallback& onFlyFinish) {
    if (!at) return ReturnToPool();
    speed = pace;
    target = at;
    m_onFlyFinish = onFlyFinish;
    Fly(at->EffectPoint());
}

bool FlyToTargetBullet::UpdateDestination(Vec3& aim) {
    if (target) aim = target->EffectPoint();
    return target;
}

void FlyToTargetBullet::Finish(BaseUnit* unit) {
    std::exchange(m_onFlyFinish, {})(unit);
    ReturnToPool();
}
