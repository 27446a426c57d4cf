#include "damage_fan.h"

REGISTER_COMPONENT(DamageFan)

void DamageFan::Init(float radius, float angle, Vec2 direction, DamageAreaConfig config, float delay) {
    victims.clear();
    m_direction = direction * (1 / std::max(direction.Length(), 1e-5f));
    m_slope = std::tan(angle / 2 * Engine::kRadiansPerDegree);
    m_layer = std::exchange(config.layer, LayerConstants::DEFAULT);
    config.duration += delay;
    Shape().SetRadius(radius);
    Activate(config);
    Invoke<&DamageFan::Open>(delay);
}

bool DamageFan::Covers(const BaseUnit& unit) const {
    constexpr float kMinHalfWidth = 0.2f;  // or the tip would miss units that stand close
    const Vec2 offset = unit.Position() - GetNode().Position();
    const float length = Dot(offset, m_direction);
    return length >= 0 && std::abs(Cross(offset, m_direction)) <= std::max(m_slope * length, kMinHalfWidth);
}

void DamageFan::OnTouch(BaseUnit& unit) {
    if (unit.isDead || !Covers(unit)) return;
    victims.emplace_back(&unit);
    DamageArea::OnTouch(unit);
}
