#include "thrown_bullet.h"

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
    const float elapsed = m_flightTime - m_remaining;
    const Vec2 drop{0, 0.5f * BallisticMotion::kGravity * elapsed * elapsed};
    GetNode().SetPosition(Vec2(m_start) + m_startVelocity * elapsed + drop);
    OnFly();
}

Vec2 ThrownBullet::Velocity() const {
    return {m_startVelocity.x,
            m_startVelocity.y + BallisticMotion::kGravity * (m_flightTime - std::max(m_remaining, 0.f))};
}

bool ThrownBullet::Hits(const BaseUnit& unit) const {
    if (!unit.IsDetectable()) return false;
    constexpr float kBodyRadius = 0.25f;
    const Vec2 now = GetNode().Position(), step = now - m_lastPosition, body = unit.EffectPoint(),
               toBody = body - m_lastPosition;
    const float length = step.LengthSquared();
    const float part = length > 0 ? std::clamp(Dot(toBody, step) / length, 0.f, 1.f) : 0;
    const float reach = kBodyRadius * std::max(1.f, unit.HeightRatio());
    return (m_lastPosition + step * part - body).LengthSquared() <= reach * reach;
}
