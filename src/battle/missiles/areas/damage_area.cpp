#include "damage_area.h"

#include "damage_box.h"
#include "damage_circle.h"
#include "damage_polygon.h"

REGISTER_COMPONENT(DamageCircle)
REGISTER_COMPONENT(DamageBox)
REGISTER_COMPONENT(DamagePolygon)

void DamageArea::Activate(const DamageAreaConfig& config) {
    damage = config.damage;
    damageType = config.type;
    attackType = config.attackType;
    shooter = config.shooter;
    m_onHit = config.onHit;
    m_onComplete = config.onComplete;
    m_canCrit = config.canCrit;
    m_ignoresFlyers = config.ignoresFlyers;
    GetNode().SetPosition(config.position);
    SetLayer(config.layer);
    constexpr float kMinDuration = 0.1f;
    Invoke<&DamageArea::ReturnToPool>(std::max(config.duration, 0.f) + kMinDuration);
}

void DamageArea::OnTouch(BaseUnit& unit) {
    if (unit.isDead || (m_ignoresFlyers && unit.IsType(UnitType::FLY))) return;
    if (m_canCrit) AttackAsShooter(unit, {damage, damageType, attackType});
    else Hurt(unit, {damage, damageType, attackType});
    m_onHit(&unit);
}

void DamageArea::ReturnToPool() {
    if (IsPooled()) return;
    m_onHit = {};
    std::exchange(m_onComplete, {})();
    BaseBullet::ReturnToPool();
}
