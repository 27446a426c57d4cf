#include "explode_arrow.h"

#include "base/layer_constants.h"

REGISTER_COMPONENT(ExplodeArrow)

void ExplodeArrow::Init(float newDamage, float radius, float flightTime, BaseUnit* attacker, BaseUnit* victim,
                        const UnitCallback& onDealDamage) {
    if (!victim) return ReturnToPool();
    damage = newDamage;
    shooter = attacker;
    target = victim;
    m_radius = radius;
    m_onDealDamage = onDealDamage;
    Throw(victim->GetFuturePosition(flightTime), flightTime);
    ShowPicture();
}

void ExplodeArrow::OnLand() {
    ShowHit(GetNode().Position(), m_radius);
    ForEachUnitAround(m_radius, LayerConstants::ENEMY_ONLY, [this](BaseUnit& unit) {
        Hurt(unit, {damage, DamageType::MAGIC, AttackType::RANGED});
        m_onDealDamage(&unit);
    });
    ReturnToPool();
}
