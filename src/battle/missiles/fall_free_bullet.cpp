#include "fall_free_bullet.h"

REGISTER_COMPONENT(FallFreeBullet)

void FallFreeBullet::Init(const Vec3& end, float pace, const Delegate<BaseBullet*>& onFlyComplete,
                          const UnitCallback& onCollision, float timeDelayPush) {
    speed = pace;
    m_onFlyComplete = onFlyComplete;
    m_onCollision = onCollision;
    m_timeDelayPush = timeDelayPush;
    Fly(end);
}

void FallFreeBullet::OnArrive() {
    constexpr float kLinger = 0.5f;
    LeavePicture();
    std::exchange(m_onFlyComplete, {})(this);
    Invoke<&FallFreeBullet::PushBulletToPool>(kLinger + m_timeDelayPush);
}
