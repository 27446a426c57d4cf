#include "base/random_utils.h"
#include "base_unit.h"
#include "battle/statuses/text_effect.h"
#include "damage_news.h"
#include "ids/effect_id.h"

// The way of a blow, in the order of its events.

void BaseUnit::EventAttack(float damage, DamageType type, AttackType attackType, BaseUnit* attacker, BaseUnit* victim) {
    OnAttack.Raise(damage, type, attackType, attacker, victim);
}
void BaseUnit::EventOnCrit(float damage, DamageType type, AttackType attackType, BaseUnit* attacker, BaseUnit* victim) {
    OnCrit.Raise(damage, type, attackType, attacker, victim);
}
void BaseUnit::EventGetAttacked(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                                BaseUnit* victim) {
    OnGetAttacked.Raise(damage, type, attackType, attacker, victim);
}
void BaseUnit::EventTakeDamage(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                               BaseUnit* victim) {
    OnTakeDamage.Raise(damage, type, attackType, attacker, victim);
}
void BaseUnit::EventDealDamage(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                               BaseUnit* victim) {
    OnDealDamage.Raise(damage, type, attackType, attacker, victim);
}
void BaseUnit::EventKill(float damage, DamageType type, AttackType attackType, BaseUnit* attacker, BaseUnit* victim) {
    OnKill.Raise(damage, type, attackType, attacker, victim);
}

void BaseUnit::Attack() {
    if (BaseUnit* victim = target)
        EventAttack(std::max(GetDamageRandom(), 0.f), damageType, AttackType::MELEE, this, victim);
}

void BaseUnit::HandleOnAttack(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                              BaseUnit* victim) {
    if (RandomUtils::Range(0, 100) < critChance) {
        damage = critDamage * damage / 100 + damage;
        EventOnCrit(damage, type, attackType, attacker, victim);
    }
    if (victim) victim->EventGetAttacked(damage, type, attackType, attacker, victim);
}

void BaseUnit::HandleOnCrit(float, DamageType, AttackType, BaseUnit*, BaseUnit*) {
    TextEffect::Show(TEXT_TYPE::CRIT, EffectHeadPoint());
}

void BaseUnit::HandleOnGetAttacked(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                                   BaseUnit* victim) {
    if (!isDead) EventTakeDamage(damage, type, attackType, attacker, victim);
}

void BaseUnit::HandleOnTakeDamage(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                                  BaseUnit* victim) {
    if (isDead) return;
    const float before = health;
    TakeDamage(damage, type, attackType, attacker, victim);
    const float dealt = before - health;
    if (dealt != 0) DamageNews::Taken.Raise(dealt, attacker, this);
    if (attacker) attacker->EventDealDamage(dealt, type, attackType, attacker, victim);
    if (isDead) EventGetKilled(dealt, type, attackType, attacker, victim);
}

void BaseUnit::EventGetKilled(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                              BaseUnit* victim) {
    OnGetKilled.Raise(damage, type, attackType, attacker, victim);
    for (size_t i = 0, left = myEffects.size(); left && i < myEffects.size(); --left) {
        const Ref<DynamicEffect> effect = myEffects[i];
        effect->HandleOnGetKilled(damage, type, attackType, attacker);
        if (i < myEffects.size() && myEffects[i] == effect) ++i;
    }
}

void BaseUnit::HandleOnGetKilled(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                                 BaseUnit* victim) {
    CallbackGetKilledEvents(damage, type, attackType, attacker, victim);
    ShowDeathEffect(type, attackType);
}

void BaseUnit::CallbackGetKilledEvents(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                                       BaseUnit* victim) {
    if (attacker) attacker->EventKill(damage, type, attackType, attacker, victim);
}

void BaseUnit::ShowDeathEffect(DamageType type, AttackType attackType) {
    constexpr float kChance = 0.15f;  // a joke that is told too often
    if (!RandomUtils::GetBool(kChance)) return;
    if (attackType == AttackType::MELEE) TextEffect::Show(TEXT_TYPE::MELEE, EffectHeadPoint());
    if (attackType == AttackType::RANGED)
        TextEffect::Show(type == DamageType::PHYSICS ? TEXT_TYPE::BOW
                         : type == DamageType::MAGIC ? TEXT_TYPE::MAGIC
                                                     : TEXT_TYPE::MELEE,
                         EffectHeadPoint());
}

// ---- What a hit takes

float BaseUnit::GetDamageRandom() const { return RandomUtils::Range(minDamage, maxDamage); }
float BaseUnit::GetRangedDamageRandom() const { return RandomUtils::Range(minRangedDamage, maxRangedDamage); }

static float Reduce(float damage, float armor) {
    return armor >= 0 ? damage * 100 / (armor + 100) : (2 - 100 / (100 - armor)) * damage;
}

float BaseUnit::GetDealDamage(float damage, DamageType type) const {
    switch (type) {
        case DamageType::PHYSICS:
            return Reduce(damage, armor);
        case DamageType::MAGIC:
            return Reduce(damage, resistance);
        case DamageType::KO:
            return kKnockOut;
        default:
            return damage;
    }
}

float BaseUnit::GetModifyDamageTaken(float damage, DamageType type) const {
    if (damage <= 0 || type == DamageType::KO) return damage;
    return damage * (1 + m_changeDamage[size_t(type)] + m_changeDamage[size_t(DamageChangeType::ANY)]);
}

DamageChangeType BaseUnit::GetDamageChangeType(DamageType type, bool isApplyAll) {
    if (isApplyAll) return DamageChangeType::ANY;
    return type == DamageType::KO ? DamageChangeType::KO : DamageChangeType(type);
}

void BaseUnit::TakeDamage(float damage, DamageType type, AttackType attackType, BaseUnit* attacker, BaseUnit* victim) {
    if (attacker) damage = attacker->GetModifyDealDamage(damage, type, attackType, attacker, victim);
    if (isDead || (isImmortal && damage >= 0)) return;
    if (type != DamageType::KO) damage = GetDealDamage(damage, type);
    if (type == DamageType::PHYSICS && attackType == AttackType::MELEE)
        Effect::Show(EffectId::DEAL_DAMAGE, EffectPoint());
    constexpr float kFlash = 0.05f;
    if (myAnim && damage > 0 && attackType != AttackType::DAMAGE_OVER_TIME) myAnim->Flash(kFlash);
    health = std::min(health - GetModifyDamageTaken(damage, type), maxHealth);
    if (health > 0) return;
    health = 0;
    isDead = true;
}
