#include "straight_bullet.h"

REGISTER_COMPONENT(StraightBullet)

void StraightBullet::Init(const Vec3& end, float pace, const Delegate<BaseBullet*>& onFlyComplete,
                          const UnitCallback& onCollision, float timeDelayPush) {
    speed = pace;
    m_onFlyComplete = onFlyComplete;
    m_onCollision = onCollision;
    m_timeDelayPush = timeDelayPush;
    Fly(end);
}

void StraightBullet::OnArrive() {
    constexpr float kLinger = 0.5f;
    LeavePicture();
    std::exchange(m_onFlyComplete, {})(this);
    Invoke<&StraightBullet::PushBulletToPool>(kLinger + m_timeDelayPush);
}
