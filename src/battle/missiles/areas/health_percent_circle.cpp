#include "health_percent_circle.h"

REGISTER_COMPONENT(HealthPercentCircle)

void HealthPercentCircle::Init(const Vec3& position, float region, float hpPercent, const UnitCallback& onTakeDamage) {
    constexpr float kMoment = 0.1f;
    GetNode().SetPosition(position);
    Get<Collider>()->SetRadius(region);
    m_hpPercent = hpPercent;
    m_onBeforeDamage = onTakeDamage;
    Invoke<&HealthPercentCircle::ReturnToPool>(kMoment);
}

void HealthPercentCircle::OnTouch(BaseUnit& unit) {
    m_onBeforeDamage(&unit);
    if (!unit.isDead && m_hpPercent > 0) Hurt(unit, {m_hpPercent * unit.maxHealth, damageType, attackType});
}
