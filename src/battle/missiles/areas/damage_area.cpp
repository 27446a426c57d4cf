#include "damage_area.h"

#include "damage_box.h"
#include "damage_circle.h"
#include "damage_polygon.h"

REGISTER_COMPONENT(DamageCircle)
REGISTER_COMPONENT(DamageBox)
REGISTER_COMPONENT(DamagePolygon)

void DamageArea::Activate(const DamageAreaConfig& blast) {
    damage = blast.damage;
    damageType = blast.type;
    attackType = blast.attackType;
    shooter = blast.shooter;
    target = blast.target;
    m_onHit = blast.onHit;
    m_onComplete = blast.onComplete;
    m_canCrit = blast.canCrit;
    m_ignoresFlyers = blast.ignoresFlyers;
    GetNode().SetPosition(blast.position);
    SetLayer(blast.layer);
    constexpr float kMoment = 0.1f;
    Invoke<&DamageArea::ReturnToPool>(std::max(blast.duration, 0.f) + kMoment);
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
