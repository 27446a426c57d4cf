#include "damage_area.h"

#include "damage_box.h"
#include "damage_circle.h"
#include "damage_polygon_collider.h"

REGISTER_COMPONENT(DamageCircle)
REGISTER_COMPONENT(DamageBox)
REGISTER_COMPONENT(DamagePolygonCollider)

void DamageArea::Arm(const Blast& blast) {
    damage = blast.damage;
    damageType = blast.type;
    attackType = blast.kind;
    shooter = blast.shooter;
    target = blast.target;
    m_onHit = blast.onHit;
    m_onComplete = blast.onComplete;
    m_canCrit = blast.canCrit;
    m_sparesFlyers = blast.sparesFlyers;
    GetNode().SetPosition(blast.place);
    SetLayer(blast.layer);
    constexpr float kMoment = 0.1f;
    Invoke<&DamageArea::PushBulletToPool>(std::max(blast.seconds, 0.f) + kMoment);
}

void DamageArea::OnTouch(BaseUnit& unit) {
    if (unit.isDead || (m_sparesFlyers && unit.IsType(UnitType::FLY))) return;
    if (m_canCrit) HurtAsShooter(unit, {damage, damageType, attackType});
    else Hurt(unit, {damage, damageType, attackType});
    m_onHit(&unit);
}

void DamageArea::PushBulletToPool() {
    if (IsPushToPool()) return;
    m_onHit = {};
    std::exchange(m_onComplete, {})();
    BaseBullet::PushBulletToPool();
}
