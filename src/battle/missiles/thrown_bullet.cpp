#include "thrown_bullet.h"

#include "base/layer_constants.h"
#include "battle/on_ground.h"

void ThrownBullet::PoolReset() {
    BaseBullet::PoolReset();
    m_left = 0;
}

void ThrownBullet::Throw(const Vec3& aim, float seconds) {
    m_from = GetNode().Position();
    m_aim = aim;
    m_last = m_from;
    m_seconds = m_left = std::max(seconds, 0.001f);
    m_speed = Ballistic::LaunchSpeed(m_from, aim, m_seconds, 1);
}

Vec3 ThrownBullet::AimAt(const BaseUnit& unit, float seconds) const {
    return unit.GetFuturePosition(seconds) + unit.effectPoint;
}

void ThrownBullet::UpdateManually() {
    if (m_left <= 0 || IsPushToPool()) return;
    m_last = GetNode().Position();
    m_left -= World::Get().clock.delta;
    if (m_left <= 0) {
        GetNode().SetPosition(OnGround(m_aim));
        return OnLand();
    }
    const float passed = m_seconds - m_left;
    const Vec2 fall{0, 0.5f * Ballistic::kGravity * passed * passed};
    GetNode().SetPosition(Vec2(m_from) + m_speed * passed + fall);
    OnFly();
}

Vec2 ThrownBullet::Speed() const {
    return {m_speed.x, m_speed.y + Ballistic::kGravity * (m_seconds - std::max(m_left, 0.f))};
}

bool ThrownBullet::Meets(const BaseUnit& unit) const {
    if (unit.GetNode().Layer() == LayerConstants::DEFAULT) return false;  // nobody can touch it now
    constexpr float kBody = 0.25f;
    const Vec2 now = GetNode().Position(), way = now - m_last, body = unit.EffectPoint(), toBody = body - m_last;
    const float length = way.LengthSquared();
    const float share = length > 0 ? std::clamp(Dot(toBody, way) / length, 0.f, 1.f) : 0;
    const float reach = kBody * std::max(1.f, unit.HeightRatio());
    return (m_last + way * share - body).LengthSquared() <= reach * reach;
}
