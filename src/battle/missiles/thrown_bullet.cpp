#include "thrown_bullet.h"

#include "base/layer_constants.h"
#include "battle/ground_position.h"

void ThrownBullet::PoolReset() {
    BaseBullet::PoolReset();
    m_remaining = 0;
}

void ThrownBullet::Throw(const Vec3& aim, float seconds) {
    m_start = GetNode().Position();
    m_destination = aim;
    m_lastPosition = m_start;
    m_flightTime = m_remaining = std::max(seconds, 0.001f);
    m_startVelocity = BallisticMotion::LaunchVelocity(m_start, aim, m_flightTime, 1);
}

Vec3 ThrownBullet::PredictHitPoint(const BaseUnit& unit, float seconds) const {
    return unit.GetFuturePosition(seconds) + unit.effectPoint;
}

void ThrownBullet::UpdateManually() {
    if (m_remaining <= 0 || IsPooled()) return;
    m_lastPosition = GetNode().Position();
    m_remaining -= World::Get().clock.delta;
    if (m_remaining <= 0) {
        GetNode().SetPosition(GroundPosition(m_destination));
        return OnLand();
    }
    const float passed = m_flightTime - m_remaining;
    const Vec2 fall{0, 0.5f * BallisticMotion::kGravity * passed * passed};
    GetNode().SetPosition(Vec2(m_start) + m_startVelocity * passed + fall);
    OnFly();
}

Vec2 ThrownBullet::Velocity() const {
    return {m_startVelocity.x,
            m_startVelocity.y + BallisticMotion::kGravity * (m_flightTime - std::max(m_remaining, 0.f))};
}

bool ThrownBullet::Hits(const BaseUnit& unit) const {
    if (unit.GetNode().Layer() == LayerConstants::DEFAULT) return false;  // nobody can touch it now
    constexpr float kBody = 0.25f;
    const Vec2 now = GetNode().Position(), way = now - m_lastPosition, body = unit.EffectPoint(),
               toBody = body - m_lastPosition;
    const float length = way.LengthSquared();
    const float share = length > 0 ? std::clamp(Dot(toBody, way) / length, 0.f, 1.f) : 0;
    const float reach = kBody * std::max(1.f, unit.HeightRatio());
    return (m_lastPosition + way * share - body).LengthSquared() <= reach * reach;
}
