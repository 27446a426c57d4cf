#include "base/random.h"
#include "base_unit.h"
#include "battle/effects/text_effect.h"
#include "health_events.h"
#include "ids/effect_id.h"

// Attacks and damage, in the order of a hit's events.

void BaseUnit::LaunchAttack(const Hit& hit) { onAttack.Raise(hit); }
void BaseUnit::ReceiveAttack(Hit hit) {
    hit.victim = this;
    onGetAttacked.Raise(hit);
}
void BaseUnit::ReceiveDamage(Hit hit) {
    hit.victim = this;
    onTakeDamage.Raise(hit);
}

void BaseUnit::Attack() {
    if (BaseUnit* victim = target) LaunchAttack({RollDamage(), damageType, AttackType::MELEE, this, victim});
}

void BaseUnit::HandleOnAttack(const Hit& hit) {
    const bool isCritical = Random::Range(0, 100) < critChance;
    const Hit finalHit = isCritical ? hit.WithDamage(critDamage * hit.damage / 100 + hit.damage) : hit;
    if (isCritical) onCrit.Raise(finalHit);
    if (hit.victim) hit.victim->ReceiveAttack(finalHit);
}

void BaseUnit::HandleOnCrit(const Hit& hit) {
    if (!isDead && hit.damage > 0 && !(hit.victim && hit.victim->isDead))
        TextEffect::Show(TEXT_TYPE::CRIT, EffectHeadPoint());
}

void BaseUnit::HandleOnGetAttacked(const Hit& hit) {
    if (!isDead) ReceiveDamage(hit);
}

void BaseUnit::HandleOnTakeDamage(const Hit& hit) {
    if (isDead) return;
    const float before = health;
    TakeDamage(hit);
    const Hit dealt = hit.WithDamage(before - health);
    if (dealt.damage > 0) HealthEvents::DamageTaken.Raise(dealt);
    if (hit.attacker) hit.attacker->onDealDamage.Raise(dealt);
    if (isDead) EscapeDeath();
    if (isDead) RaiseGetKilled(dealt);
}

void BaseUnit::RaiseGetKilled(const Hit& hit) {
    onGetKilled.Raise(hit);
    ForEachEffect([](StatusEffect& effect) { effect.HandleOnGetKilled(); });
}

void BaseUnit::HandleOnGetKilled(const Hit& hit) {
    CancelInvoke<&BaseUnit::EndHiding>();  // ranges ignore a corpse, and would not notice if it rose again
    NotifyKiller(hit);
    ShowDeathEffect(hit);
}

void BaseUnit::NotifyKiller(const Hit& hit) {
    if (hit.attacker) hit.attacker->onKill.Raise(hit);
}

void BaseUnit::ShowDeathEffect(const Hit& hit) {
    constexpr float kChance = 0.15f;  // rare, or the words would become tiresome
    if (!Random::Roll(kChance)) return;
    const bool isRanged = hit.attackType == AttackType::RANGED;
    if (!isRanged && hit.attackType != AttackType::MELEE) return;
    TEXT_TYPE word = TEXT_TYPE::MELEE;
    if (isRanged && hit.damageType == DamageType::PHYSICS) word = TEXT_TYPE::BOW;
    if (isRanged && hit.damageType == DamageType::MAGIC) word = TEXT_TYPE::MAGIC;
    TextEffect::Show(word, EffectHeadPoint());
}

// ---- Damage

float BaseUnit::RollDamage() const { return std::max(Random::Range(minDamage, maxDamage), 0.f); }
float BaseUnit::RollRangedDamage() const { return std::max(Random::Range(minRangedDamage, maxRangedDamage), 0.f); }

float BaseUnit::DamageAfterArmor(float damage, DamageType type) const {
    switch (type) {
        case DamageType::PHYSICS:
            return AfterArmor(damage, armor);
        case DamageType::MAGIC:
            return AfterArmor(damage, resistance);
        case DamageType::KO:
            return kKnockOutDamage;
        default:
            return damage;
    }
}

float BaseUnit::DamageTaken(float damage, DamageType type) const {
    if (type == DamageType::KO) return damage;
    return damage * (1 + m_damageTakenChanges[size_t(type)] + m_damageTakenChanges[size_t(DamageChangeType::ANY)]);
}

void BaseUnit::TakeDamage(const Hit& hit) {
    float damage = hit.attacker ? hit.attacker->DamageBeforeArmor(hit) : hit.damage;
    if (isDead || isImmortal) return;
    if (hit.damageType != DamageType::KO) damage = DamageAfterArmor(damage, hit.damageType);
    if (hit.damageType == DamageType::PHYSICS && hit.attackType == AttackType::MELEE)
        Effect::Show(EffectId::DEAL_DAMAGE, DrawnEffectPoint());
    constexpr float kFlashTime = 0.05f;
    if (myAnim && damage > 0 && hit.attackType != AttackType::DAMAGE_OVER_TIME) myAnim->Flash(kFlashTime);
    health = std::min(health - DamageTaken(damage, hit.damageType), maxHealth);
    if (health > 0) return;
    health = 0;
    isDead = true;
}

void BaseUnit::EndLife() {
    if (isDead) return;
    SetImmortal(false);
    ReceiveAttack({kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
}

void BaseUnit::Heal(float amount) {
    if (isDead || amount <= 0) return;
    const float before = health;
    health = std::min(health + amount, maxHealth);
    ShowHealthBar();
    if (health > before) HealthEvents::Healed.Raise(this, health - before);
}
