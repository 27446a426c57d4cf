#include "fly_to_position_bullet.h"

REGISTER_COMPONENT(FlyToPositionBullet)

void FlyToPositionBullet::Init(const Vec3& destination, const Delegate<const Vec3&>& onFlightEnd, float delay) {
    m_onFlightEnd = onFlightEnd;
    Fly(destination, delay);
}

void FlyToPositionBullet::OnArrive() {
    const Vec3 place = GetNode().Position();
    ShowHit(place);
    std::exchange(m_onFlightEnd, {})(place);
    ReturnToPool();
}
