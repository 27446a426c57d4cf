#include "parabola_ball_bullet.h"

REGISTER_COMPONENT(ParabolaBallBullet)

void ParabolaBallBullet::Init(float flightTime, const Vec3& destination, const Delegate<BaseBullet*>& onFlightEnd,
                              int layer) {
    m_onFlightEnd = onFlightEnd;
    m_layer = layer;
    Throw(destination, flightTime);
    ShowPicture(1, Velocity());
}

void ParabolaBallBullet::OnFly() {
    constexpr float kFirstHitProgress = 0.8f, kRadius = 0.1f;
    if (Progress() < kFirstHitProgress ||
        World::Get().physics.CollidersInCircle(GetNode().Position(), kRadius, Physics::DetectedLayers(m_layer)).empty())
        return;
    OnLand();
}

void ParabolaBallBullet::OnLand() {
    ShowHit(GetNode().Position());
    std::exchange(m_onFlightEnd, {})(this);
    ReturnToPool();
}
