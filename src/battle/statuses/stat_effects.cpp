#include "armor_up_effect.h"
#include "battle/effects/effect_spawner.h"
#include "berserk_effect.h"
#include "damage_bonus_each_attacks_effect.h"
#include "damage_taken_effect.h"
#include "design/upgrades/upgrade_purple_data.h"
#include "extend_life_time_effect.h"
#include "ids/effect_id.h"
#include "spur_effect.h"
#include "weaken_effect.h"

REGISTER_COMPONENT(ArmorUpEffect)
REGISTER_COMPONENT(WeakenEffect)
REGISTER_COMPONENT(BerserkEffect)
REGISTER_COMPONENT(DamageTakenEffect)
REGISTER_COMPONENT(SpurEffect)
REGISTER_COMPONENT(DamageBonusEachAttacksEffect)
REGISTER_COMPONENT(ExtendLifeTimeEffect)

void ArmorUpEffect::SetArmorUpData(BaseUnit* unit, float time, float armor, float resistance) {
    m_armor = armor;
    m_resistance = resistance;
    SetData(time, unit);
}

void ArmorUpEffect::Apply() {
    target->armor.Add(this, m_armor);
    target->resistance.Add(this, m_resistance);
}

void ArmorUpEffect::Undo() {
    if (!target) return;
    target->armor.End(this);
    target->resistance.End(this);
}

void WeakenEffect::SetWeakenData(BaseUnit* unit, float fraction, float time) {
    m_fraction = fraction;
    SetData(time, unit);
}

void WeakenEffect::Apply() {
    for (Stat* damage : target->DamageRanges()) damage->Multiply(this, 1 - m_fraction);
}

void WeakenEffect::Undo() {
    if (target)
        for (Stat* damage : target->DamageRanges()) damage->End(this);
}

void BerserkEffect::SetBerserkData(BaseUnit* unit, float damage, float speed, float armorPenalty, float time) {
    m_damage = damage;
    m_speed = speed;
    m_penalty = armorPenalty;
    SetData(time, unit);
}

void BerserkEffect::Apply() {
    BaseUnit& unit = *target;
    const auto bonus = [this](const Stat& least, const Stat& most) {
        return (least.Base() + most.Base()) / 2 * m_damage;
    };
    const float damage = bonus(unit.minDamage, unit.maxDamage);
    const float rangedDamage = bonus(unit.minRangedDamage, unit.maxRangedDamage);
    unit.minDamage.Add(this, damage);
    unit.maxDamage.Add(this, damage);
    unit.minRangedDamage.Add(this, rangedDamage);
    unit.maxRangedDamage.Add(this, rangedDamage);
    unit.armor.Multiply(this, 1 - m_penalty);
    unit.resistance.Multiply(this, 1 - m_penalty);
    unit.ChangeAttackPace(this, 1 + m_speed);
}

void BerserkEffect::Undo() {
    if (!target) return;
    for (Stat* damage : target->DamageRanges()) damage->End(this);
    target->armor.End(this);
    target->resistance.End(this);
    target->ChangeAttackPace(this, 1);
}

void DamageTakenEffect::SetDamageTakenChange(float percent, float time, BaseUnit* unit, DamageType type) {
    Set(percent, time, unit, BaseUnit::GetDamageChangeType(type, false));
}

void DamageTakenEffect::SetDamageTakenChange(float percent, float time, BaseUnit* unit) {
    Set(percent, time, unit, DamageChangeType::ANY);
}

void DamageTakenEffect::Set(float percent, float time, BaseUnit* unit, DamageChangeType change) {
    m_percent = percent;
    m_change = change;
    myType = percent > 0 ? EFFECT_TYPE::DEBUFF : EFFECT_TYPE::BUFF;
    isStackable = true;
    SetData(time, unit);
}

void DamageTakenEffect::Apply() { target->ChangeDamageTaken(this, m_percent, m_change); }
void DamageTakenEffect::Undo() {
    if (target) target->ChangeDamageTaken(this, 0, m_change);
}

void SpurEffect::SetSpurData(int stack, float attackSpeedPercent, float time, BaseUnit* unit) {
    m_stack = stack;
    m_percent = attackSpeedPercent;
    SetData(time, unit);
}

void SpurEffect::SpurOn(BaseUnit& golem, const UpgradeGolemPurpleData& upgrade) {
    constexpr int kId = EffectId::GOLEM_INCREASE_ATTACK_SPEED;
    const Status* there = golem.FindEffect(kId);
    const auto* last = there ? there->As<SpurEffect>() : nullptr;
    const int stack = last ? std::min(last->Stack(), int(upgrade.attackSpeedStack) - 1) + 1 : 1;
    auto* effect = EffectSpawner::GetEffect<SpurEffect>(kId);
    effect->SetSpurData(stack, upgrade.increaseAttackSpeedPercent * float(stack), upgrade.increaseAttackSpeedTime,
                        &golem);
    effect->Init();
}

void SpurEffect::Apply() { target->ChangeAttackSpeed(this, 1 / (1 + m_percent)); }
void SpurEffect::Undo() {
    if (target) target->ChangeAttackSpeed(this, 1);
}

void DamageBonusEachAttacksEffect::SetBonusDamage(float damage, DamageType type, float partOfMaxHealth) {
    m_damage = damage;
    m_type = type;
    m_part = partOfMaxHealth;
}

void DamageBonusEachAttacksEffect::HandleOnNewEffectAdded(Status& effect) {
    if (!isMultiple) Status::HandleOnNewEffectAdded(effect);
}

void DamageBonusEachAttacksEffect::Apply() { target->onAttack.Add<&DamageBonusEachAttacksEffect::OnAttack>(this); }
void DamageBonusEachAttacksEffect::Undo() {
    if (target) target->onAttack.Remove<&DamageBonusEachAttacksEffect::OnAttack>(this);
}

void DamageBonusEachAttacksEffect::OnAttack(const Hit& hit) {
    if (!hit.victim || hit.victim->isDead) return;
    const float bonus = m_damage + hit.victim->maxHealth * m_part;
    hit.victim->EventTakeDamage({bonus, m_type, hit.kind, hit.attacker});
    if (hit.attacker) hit.attacker->Heal(bonus * hit.attacker->lifeSteal);
}

float ExtendLifeTimeEffect::Use() {
    if (!IsOnUnit()) return 0;
    Expire();
    return m_extra;
}
