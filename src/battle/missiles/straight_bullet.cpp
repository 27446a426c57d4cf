#include "straight_bullet.h"

REGISTER_COMPONENT(StraightBullet)

void StraightBullet::Init(const Vec3& destination, float newSpeed, const Delegate<BaseBullet*>& onFlightEnd,
                          const UnitCallback& onCollision, float extraLingerTime) {
    speed = newSpeed;
    m_onFlightEnd = onFlightEnd;
    m_onCollision = onCollision;
    m_extraLingerTime = extraLingerTime;
    Fly(destination);
}

void StraightBullet::OnArrive() {
    constexpr float kLingerTime = 0.5f;
    DetachPicture();
    std::exchange(m_onFlightEnd, {})(this);
    Invoke<&StraightBullet::ReturnToPool>(kLingerTime + m_extraLingerTime);
}
