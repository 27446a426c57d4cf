#include "parabola_ball_bullet.h"

REGISTER_COMPONENT(ParabolaBallBullet)

void ParabolaBallBullet::Init(float timeFly, const Vec3& end, const Delegate<BaseBullet*>& onFlyFinish, int layer) {
    m_onFlyFinish = onFlyFinish;
    m_layer = layer;
    Throw(end, timeFly);
    ShowPicture();
}

void ParabolaBallBullet::OnFly() {
    constexpr float kFree = 0.8f, kRadius = 0.1f;
    if (Progress() < kFree ||
        World::Get().physics.CollidersInCircle(GetNode().Position(), kRadius, Physics::DetectedLayers(m_layer)).empty())
        return;
    OnLand();
}

void ParabolaBallBullet::OnLand() {
    ShowHit(GetNode().Position());
    std::exchange(m_onFlyFinish, {})(this);
    ReturnToPool();
}
