#include "sable_mark_effect.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "design/maps/map_tables.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(SableMarkEffect)

void SableMarkEffect::SetSableMarkData(BaseUnit* unit, float poisonDamage, float damageBonus, float time,
                                       DamageChangeType type) {
    SetData(unit, time);
    m_poisonDamage = poisonDamage;
    m_damageBonus = damageBonus;
    m_type = type;
}

void SableMarkEffect::Apply() {
    const auto stats = Tables::poison[0];
    auto* poison = EffectSpawner::GetEffect<PoisonEffect>(EffectId::POISON);
    poison->SetPoisonData(target, m_poisonDamage, duration, nullptr, stats ? stats->moveSpeedReduction : 0,
                          stats ? stats->attackSpeedReduction : 0);
    m_poison = poison;
    poison->Init();
    target->ChangeDamageTaken(this, m_damageBonus, m_type);
}

void SableMarkEffect::Revert() {
    if (m_poison && m_poison->target == target) m_poison->Remove();
    if (!target) return;
    target->ChangeDamageTaken(this, 0, m_type);
    onExpire.Raise(target);
}

void SableMarkEffect::PoolReset() {
    StatusEffect::PoolReset();
    onExpire.Clear();
}
