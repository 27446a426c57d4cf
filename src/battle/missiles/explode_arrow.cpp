#include "explode_arrow.h"

#include "base/sound/sound_manager.h"

REGISTER_COMPONENT(ExplodeArrow)

void ExplodeArrow::Init(float amount, float aoe, float timeFly, BaseUnit* by, BaseUnit* at,
                        const UnitCallback& onDealDamage) {
    if (!at) return PushBulletToPool();
    damage = amount;
    shooter = by;
    target = at;
    m_aoe = aoe;
    m_onDealDamage = onDealDamage;
    m_layer = LayerToMeet(*at);
    Throw(at->GetFuturePosition(timeFly), timeFly);
    ShowPicture();
}

void ExplodeArrow::OnLand() {
    ShowHit(GetNode().Position(), m_aoe);
    SoundManager::PlayMageImpact();
    ForAllAround(m_aoe, m_layer, [this](BaseUnit& unit) {
        Hurt(unit, {damage, DamageType::MAGIC, AttackType::RANGED});
        m_onDealDamage(&unit);
    });
    PushBulletToPool();
}
