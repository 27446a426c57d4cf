#include "damage_area.h"

#include "damage_box.h"
#include "damage_circle.h"
#include "damage_polygon_collider.h"

REGISTER_COMPONENT(DamageCircle)
REGISTER_COMPONENT(DamageBox)
REGISTER_COMPONENT(DamagePolygonCollider)

void DamageArea::Arm(float amount, DamageType type, AttackType kind, const Vec3& position, BaseUnit* by, BaseUnit* at,
                     const UnitCallback& onHit, float timeDelay, bool canCrit, const Delegate<>& onComplete, int layer,
                     bool ignoreFly) {
    damage = amount;
    damageType = type;
    attackType = kind;
    shooter = by;
    target = at;
    m_onHit = onHit;
    m_onComplete = onComplete;
    m_canCrit = canCrit;
    m_ignoreFly = ignoreFly;
    GetNode().SetPosition(position);
    SetLayer(layer);
    constexpr float kMoment = 0.1f;
    Invoke<&DamageArea::PushBulletToPool>(std::max(timeDelay, 0.f) + kMoment);
}

void DamageArea::OnTouch(BaseUnit& unit) {
    if (unit.isDead || (m_ignoreFly && unit.IsType(UnitType::FLY))) return;
    if (m_canCrit) HitAsShooter(unit, damage, damageType, attackType);
    else Hit(unit, damage, damageType, attackType);
    m_onHit(&unit);
}

void DamageArea::PushBulletToPool() {
    if (IsPushToPool()) return;
    m_onHit = {};
    std::exchange(m_onComplete, {})();
    BaseBullet::PushBulletToPool();
}
