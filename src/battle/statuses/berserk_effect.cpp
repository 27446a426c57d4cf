#include "berserk_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(BerserkEffect)

void BerserkEffect::SetBerserkData(BaseUnit* unit, float damage, float speed, float armorPenalty, float time) {
    m_damage = damage;
    m_speed = speed;
    m_penalty = armorPenalty;
    SetData(unit, time, unit->HeightRatio());
}

void BerserkEffect::Apply() {
    BaseUnit& unit = *target;
    const auto bonus = [this](const Stat& min, const Stat& max) { return (min.Base() + max.Base()) / 2 * m_damage; };
    const float damage = bonus(unit.minDamage, unit.maxDamage);
    const float rangedDamage = bonus(unit.minRangedDamage, unit.maxRangedDamage);
    unit.minDamage.Add(this, damage);
    unit.maxDamage.Add(this, damage);
    unit.minRangedDamage.Add(this, rangedDamage);
    unit.maxRangedDamage.Add(this, rangedDamage);
    unit.armor.Multiply(this, 1 - m_penalty);
    unit.resistance.Multiply(this, 1 - m_penalty);
    unit.SpeedUpAttacks(this, 1 + m_speed);
}

void BerserkEffect::Revert() {
    if (!target) return;
    for (Stat* damage : target->DamageStats()) damage->RemoveModifier(this);
    target->armor.RemoveModifier(this);
    target->resistance.RemoveModifier(this);
    target->SpeedUpAttacks(this, 1);
}
