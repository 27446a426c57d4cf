#include "explode_arrow.h"

#include "base/sound/sound_manager.h"

REGISTER_COMPONENT(ExplodeArrow)

void ExplodeArrow::Init(float amount, float aoe, float timeFly, BaseUnit* by, BaseUnit* at,
                        const UnitCallback& onDealDamage) {
    if (!at) return ReturnToPool();
    damage = amount;
    shooter = by;
    target = at;
    m_radius = aoe;
    m_onDealDamage = onDealDamage;
    m_layer = LayerToHit(*at);
    Throw(at->GetFuturePosition(timeFly), timeFly);
    ShowPicture();
}

void ExplodeArrow::OnLand() {
    ShowHit(GetNode().Position(), m_radius);
    SoundManager::PlayMageImpact();
    ForEachUnitAround(m_radius, m_layer, [this](BaseUnit& unit) {
        Hurt(unit, {damage, DamageType::MAGIC, AttackType::RANGED});
        m_onDealDamage(&unit);
    });
    ReturnToPool();
}
