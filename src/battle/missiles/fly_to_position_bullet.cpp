#include "fly_to_position_bullet.h"

REGISTER_COMPONENT(FlyToPositionBullet)

void FlyToPositionBullet::Init(const Vec3& end, const Delegate<const Vec3&>& onFlyFinish, float timeDelay) {
    m_onFlyFinish = onFlyFinish;
    Fly(end, timeDelay);
}

void FlyToPositionBullet::OnArrive() {
    const Vec3 place = GetNode().Position();
    ShowHit(place);
    std::exchange(m_onFlyFinish, {})(place);
    ReturnToPool();
}
