#include "part_of_health_circle.h"

REGISTER_COMPONENT(PartOfHealthCircle)

void PartOfHealthCircle::Init(const Vec3& position, float region, float hpPercent, const UnitCallback& onTakeDamage) {
    constexpr float kMoment = 0.1f;
    GetNode().SetPosition(position);
    Get<Collider>()->SetRadius(region);
    m_hpPercent = hpPercent;
    m_onTakeDamage = onTakeDamage;
    Invoke<&PartOfHealthCircle::PushBulletToPool>(kMoment);
}

void PartOfHealthCircle::OnTouch(BaseUnit& unit) {
    m_onTakeDamage(&unit);
    if (!unit.isDead && m_hpPercent > 0) Hurt(unit, {m_hpPercent * unit.maxHealth, damageType, attackType});
}
