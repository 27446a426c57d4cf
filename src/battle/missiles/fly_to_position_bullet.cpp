#include "fly_to_position_bullet.h"

REGISTER_COMPONENT(FlyToPositionBullet)

void FlyToPositionBullet::Init(const Vec3& destination, const Delegate<const Vec3&>& onFlyFinish, float delay) {
    m_onFlyFinish = onFlyFinish;
    Fly(destination, delay);
}

void FlyToPositionBullet::OnArrive() {
    const Vec3 place = GetNode().Position();
    ShowHit(place);
    std::exchange(m_onFlyFinish, {})(place);
    ReturnToPool();
}
