#include "nightguard_dreamer_ball_bullet.h"

REGISTER_COMPONENT(NightguardDreamerBallBullet)

void NightguardDreamerBallBullet::PoolReset() {
    ThrownBullet::PoolReset();
    m_hasFlown = false;
}

void NightguardDreamerBallBullet::Init(float flyTime, const Vec3& end, const Delegate<BaseBullet*>& onFlyFinish) {
    constexpr float kHover = 1;
    if (!Picture()) {
        ShowPicture();
        Invoke<&NightguardDreamerBallBullet::Fly>(kHover);
    }
    m_flyTime = flyTime;
    m_end = end;
    m_onFlyFinish = onFlyFinish;
}

void NightguardDreamerBallBullet::Fly() {
    if (!std::exchange(m_hasFlown, true)) Throw(m_end, m_flyTime);
}

void NightguardDreamerBallBullet::OnLand() {
    std::exchange(m_onFlyFinish, {})(this);
    ReturnToPool();
}
