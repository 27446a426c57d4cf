#include "straight_bullet.h"

REGISTER_COMPONENT(StraightBullet)

void StraightBullet::Init(const Vec3& destination, float newSpeed, const Delegate<BaseBullet*>& onFlightEnd) {
    speed = newSpeed;
    m_onFlightEnd = onFlightEnd;
    Fly(destination);
}

void StraightBullet::OnArrive() {
    constexpr float kLingerTime = 0.5f;
    DetachPicture();
    std::exchange(m_onFlightEnd, {})(this);
    Invoke<&StraightBullet::ReturnToPool>(kLingerTime);
}
