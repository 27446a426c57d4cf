#include "grando_druid_ball_bullet.h"

REGISTER_COMPONENT(GrandoDruidBallBullet)

void GrandoDruidBallBullet::PoolReset() {
    ThrownBullet::PoolReset();
    m_hasFlown = false;
}

void GrandoDruidBallBullet::Init(float flyTime, const Vec3& end, const Delegate<BaseBullet*>& onFlyFinish) {
    constexpr float kHover = 1;
    if (!Picture()) {
        ShowPicture();
        Invoke<&GrandoDruidBallBullet::Fly>(kHover);
    }
    m_flyTime = flyTime;
    m_end = end;
    m_onFlyFinish = onFlyFinish;
}

void GrandoDruidBallBullet::Fly() {
    if (!std::exchange(m_hasFlown, true)) Throw(m_end, m_flyTime);
}

void GrandoDruidBallBullet::OnLand() {
    std::exchange(m_onFlyFinish, {})(this);
    PushBulletToPool();
}
