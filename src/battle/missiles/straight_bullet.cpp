#include "straight_bullet.h"

REGISTER_COMPONENT(StraightBullet)

void StraightBullet::Init(const Vec3& end, float pace, const Delegate<BaseBullet*>& onFlyComplete,
                          const UnitCallback& onCollision, float timeDelayPush) {
    speed = pace;
    m_onFlyComplete = onFlyComplete;
    m_onCollision = onCollision;
    m_lingerTime = timeDelayPush;
    Fly(end);
}

void StraightBullet::OnArrive() {
    constexpr float kLinger = 0.5f;
    DetachPicture();
    std::exchange(m_onFlyComplete, {})(this);
    Invoke<&StraightBullet::ReturnToPool>(kLinger + m_lingerTime);
}
