#include "armor_up_effect.h"
#include "battle/effects/effect_spawner.h"
#include "berserk_effect.h"
#include "bonus_damage_effect.h"
#include "damage_taken_effect.h"
#include "design/upgrades/purple_upgrade_data.h"
#include "extend_life_time_effect.h"
#include "golem_haste_effect.h"
#include "ids/effect_id.h"
#include "weaken_effect.h"

REGISTER_COMPONENT(ArmorUpEffect)
REGISTER_COMPONENT(WeakenEffect)
REGISTER_COMPONENT(BerserkEffect)
REGISTER_COMPONENT(DamageTakenEffect)
REGISTER_COMPONENT(GolemHasteEffect)
REGISTER_COMPONENT(BonusDamageEffect)
REGISTER_COMPONENT(ExtendLifeTimeEffect)

void ArmorUpEffect::SetArmorUpData(BaseUnit* unit, float armor, float resistance, float time) {
    m_armor = armor;
    m_resistance = resistance;
    SetData(unit, time);
}

void ArmorUpEffect::Apply() {
    target->armor.Add(this, m_armor);
    target->resistance.Add(this, m_resistance);
}

void ArmorUpEffect::Revert() {
    if (!target) return;
    target->armor.RemoveModifier(this);
    target->resistance.RemoveModifier(this);
}

void WeakenEffect::SetWeakenData(BaseUnit* unit, float fraction, float time) {
    m_fraction = fraction;
    SetData(unit, time);
}

void WeakenEffect::Apply() {
    for (Stat* damage : target->DamageStats()) damage->Multiply(this, 1 - m_fraction);
}

void WeakenEffect::Revert() {
    if (target)
        for (Stat* damage : target->DamageStats()) damage->RemoveModifier(this);
}

void BerserkEffect::SetBerserkData(BaseUnit* unit, float damage, float speed, float armorPenalty, float time) {
    m_damage = damage;
    m_speed = speed;
    m_penalty = armorPenalty;
    SetData(unit, time);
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

void DamageTakenEffect::SetDamageTakenChange(BaseUnit* unit, float change, float time, DamageChangeType type) {
    m_change = change;
    m_type = type;
    myType = change > 0 ? EFFECT_TYPE::DEBUFF : EFFECT_TYPE::BUFF;
    isStackable = true;
    SetData(unit, time);
}

void DamageTakenEffect::Apply() { target->ChangeDamageTaken(this, m_change, m_type); }
void DamageTakenEffect::Revert() {
    if (target) target->ChangeDamageTaken(this, 0, m_type);
}

void GolemHasteEffect::SetHasteData(BaseUnit* unit, int stack, float attackSpeedBonus, float time) {
    m_stack = stack;
    m_attackSpeedBonus = attackSpeedBonus;
    SetData(unit, time);
}

void GolemHasteEffect::AddStack(BaseUnit& golem, const UpgradeGolemPurpleData& upgrade) {
    constexpr int kId = EffectId::GOLEM_INCREASE_ATTACK_SPEED;
    const StatusEffect* current = golem.FindEffect(kId);
    const auto* previous = current ? current->As<GolemHasteEffect>() : nullptr;
    const int stack = previous ? std::min(previous->Stack(), int(upgrade.attackSpeedStack) - 1) + 1 : 1;
    auto* effect = EffectSpawner::GetEffect<GolemHasteEffect>(kId);
    effect->SetHasteData(&golem, stack, upgrade.attackSpeedFraction * float(stack),
                         upgrade.attackSpeedTime);
    effect->Init();
}

void GolemHasteEffect::Apply() { target->ChangeAttackInterval(this, 1 / (1 + m_attackSpeedBonus)); }
void GolemHasteEffect::Revert() {
    if (target) target->ChangeAttackInterval(this, 1);
}

void BonusDamageEffect::SetBonusDamage(float damage, DamageType type, float healthFraction) {
    m_damage = damage;
    m_type = type;
    m_healthFraction = healthFraction;
}

void BonusDamageEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (!allowsMultiple) StatusEffect::HandleOnNewEffectAdded(effect);
}

void BonusDamageEffect::Apply() { target->onAttack.Add<&BonusDamageEffect::OnAttack>(this); }
void BonusDamageEffect::Revert() {
    if (target) target->onAttack.Remove<&BonusDamageEffect::OnAttack>(this);
}

void BonusDamageEffect::OnAttack(const Hit& hit) {
    if (!hit.victim || hit.victim->isDead) return;
    const float bonus = m_damage + hit.victim->maxHealth * m_healthFraction;
    hit.victim->ReceiveDamage({bonus, m_type, hit.attackType, hit.attacker});
    if (hit.attacker) hit.attacker->Heal(bonus * hit.attacker->lifeSteal);
}

float ExtendLifeTimeEffect::ClaimExtraTime() {
    if (!IsOnUnit()) return 0;
    Expire();
    return m_extraTime;
}
