#include "nightguard_dreamer_ball_bullet.h"

REGISTER_COMPONENT(NightguardDreamerBallBullet)

void NightguardDreamerBallBullet::PoolReset() {
    ThrownBullet::PoolReset();
    m_hasFlown = false;
}

void NightguardDreamerBallBullet::Init(float flightTime, const Vec3& destination,
                                       const Delegate<BaseBullet*>& onFlightEnd) {
    constexpr float kMaxHoverTime = 1;
    if (!Picture()) {
        ShowPicture();
        Invoke<&NightguardDreamerBallBullet::Fly>(kMaxHoverTime);
    }
    m_flightTime = flightTime;
    m_destination = destination;
    m_onFlightEnd = onFlightEnd;
}

void NightguardDreamerBallBullet::Fly() {
    if (!std::exchange(m_hasFlown, true)) Throw(m_destination, m_flightTime);
}

void NightguardDreamerBallBullet::OnLand() {
    std::exchange(m_onFlightEnd, {})(this);
    ReturnToPool();
}
