#include "health_percent_circle.h"

REGISTER_COMPONENT(HealthPercentCircle)

void HealthPercentCircle::Init(const Vec3& position, float radius, float healthFraction,
                               const UnitCallback& onBeforeDamage, float duration) {
    constexpr float kMinDuration = 0.1f;
    GetNode().SetPosition(position);
    Get<Collider>()->SetRadius(radius);
    m_healthFraction = healthFraction;
    m_onBeforeDamage = onBeforeDamage;
    Invoke<&HealthPercentCircle::ReturnToPool>(duration + kMinDuration);
}

void HealthPercentCircle::OnTouch(BaseUnit& unit) {
    m_onBeforeDamage(&unit);
    if (!unit.isDead && m_healthFraction > 0) Hurt(unit, {m_healthFraction * unit.maxHealth, damageType, attackType});
}
