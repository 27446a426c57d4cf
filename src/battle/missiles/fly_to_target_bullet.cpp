#include "fly_to_target_bullet.h"

REGISTER_COMPONENT(FlyToTargetBullet)

void FlyToTargetBullet::Init(float newSpeed, BaseUnit* unit, const UnitCallback& onFlightEnd) {
    if (!unit) return ReturnToPool();
    speed = newSpeed;
    target = unit;
    m_onFlightEnd = onFlightEnd;
    Fly(unit->EffectPoint());
}

bool FlyToTargetBullet::UpdateDestination(Vec3& aim) {
    if (target) aim = target->EffectPoint();
    return target;
}

void FlyToTargetBullet::Finish(BaseUnit* unit) {
    std::exchange(m_onFlightEnd, {})(unit);
    ReturnToPool();
}
