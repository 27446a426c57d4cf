#include "base/chance.h"
#include "base_unit.h"
#include "battle/effects/text_effect.h"
#include "damage_news.h"
#include "ids/effect_id.h"

// The way of a blow, in the order of its events.

void BaseUnit::EventAttack(const Hit& hit) { onAttack.Raise(hit); }
void BaseUnit::EventOnCrit(const Hit& hit) { onCrit.Raise(hit); }
void BaseUnit::EventGetAttacked(Hit hit) {
    hit.victim = this;
    onGetAttacked.Raise(hit);
}
void BaseUnit::EventTakeDamage(Hit hit) {
    hit.victim = this;
    onTakeDamage.Raise(hit);
}
void BaseUnit::EventDealDamage(const Hit& hit) { onDealDamage.Raise(hit); }
void BaseUnit::EventKill(const Hit& hit) { onKill.Raise(hit); }

void BaseUnit::Attack() {
    if (BaseUnit* victim = target)
        EventAttack({std::max(GetDamageRandom(), 0.f), damageType, AttackType::MELEE, this, victim});
}

void BaseUnit::HandleOnAttack(const Hit& hit) {
    const bool isCritical = Chance::Range(0, 100) < critChance;
    const Hit blow = isCritical ? hit.With(critDamage * hit.damage / 100 + hit.damage) : hit;
    if (isCritical) EventOnCrit(blow);
    if (hit.victim) hit.victim->EventGetAttacked(blow);
}

void BaseUnit::HandleOnCrit(const Hit& hit) {
    if (!isDead && !(hit.victim && hit.victim->isDead)) TextEffect::Show(TEXT_TYPE::CRIT, EffectHeadPoint());
}

void BaseUnit::HandleOnGetAttacked(const Hit& hit) {
    if (!isDead) EventTakeDamage(hit);
}

void BaseUnit::HandleOnTakeDamage(const Hit& hit) {
    if (isDead) return;
    const float before = health;
    TakeDamage(hit);
    const Hit dealt = hit.With(before - health);
    if (dealt.damage > 0) DamageNews::Taken.Raise(dealt);
    if (hit.attacker) hit.attacker->EventDealDamage(dealt);
    if (isDead) EscapeDeath();
    if (isDead) EventGetKilled(dealt);
}

void BaseUnit::EventGetKilled(const Hit& hit) {
    onGetKilled.Raise(hit);
    ForEachEffect([](Status& effect) { effect.HandleOnGetKilled(); });
}

void BaseUnit::HandleOnGetKilled(const Hit& hit) {
    TellKiller(hit);
    ShowDeathEffect(hit);
}

void BaseUnit::TellKiller(const Hit& hit) {
    if (hit.attacker) hit.attacker->EventKill(hit);
}

void BaseUnit::ShowDeathEffect(const Hit& hit) {
    constexpr float kChance = 0.15f;  // a joke that is told too often
    if (!Chance::GetBool(kChance)) return;
    if (hit.kind == AttackType::MELEE) TextEffect::Show(TEXT_TYPE::MELEE, EffectHeadPoint());
    if (hit.kind == AttackType::RANGED)
        TextEffect::Show(hit.type == DamageType::PHYSICS ? TEXT_TYPE::BOW
                         : hit.type == DamageType::MAGIC ? TEXT_TYPE::MAGIC
                                                         : TEXT_TYPE::MELEE,
                         EffectHeadPoint());
}

// ---- What a hit takes

float BaseUnit::GetDamageRandom() const { return Chance::Range(minDamage, maxDamage); }
float BaseUnit::GetRangedDamageRandom() const { return Chance::Range(minRangedDamage, maxRangedDamage); }

float BaseUnit::DamageAfterArmour(float damage, DamageType type) const {
    switch (type) {
        case DamageType::PHYSICS:
            return AfterArmour(damage, armor);
        case DamageType::MAGIC:
            return AfterArmour(damage, resistance);
        case DamageType::KO:
            return kKnockOut;
        default:
            return damage;
    }
}

float BaseUnit::DamageTaken(float damage, DamageType type) const {
    if (type == DamageType::KO) return damage;
    return damage * (1 + m_changeDamage[size_t(type)] + m_changeDamage[size_t(DamageChangeType::ANY)]);
}

DamageChangeType BaseUnit::GetDamageChangeType(DamageType type, bool isApplyAll) {
    if (isApplyAll) return DamageChangeType::ANY;
    return type == DamageType::KO ? DamageChangeType::KO : DamageChangeType(type);
}

void BaseUnit::TakeDamage(const Hit& hit) {
    float damage = hit.attacker ? hit.attacker->DamageBeforeArmour(hit) : hit.damage;
    if (isDead || isImmortal) return;
    if (hit.type != DamageType::KO) damage = DamageAfterArmour(damage, hit.type);
    if (hit.type == DamageType::PHYSICS && hit.kind == AttackType::MELEE)
        Effect::Show(EffectId::DEAL_DAMAGE, SeenPoint());
    constexpr float kFlash = 0.05f;
    if (myAnim && damage > 0 && hit.kind != AttackType::DAMAGE_OVER_TIME) myAnim->Flash(kFlash);
    health = std::min(health - DamageTaken(damage, hit.type), maxHealth);
    if (health > 0) return;
    health = 0;
    isDead = true;
}

void BaseUnit::Heal(float amount) {
    if (isDead || amount <= 0) return;
    const float before = health;
    health = std::min(health + amount, maxHealth);
    ShowHealthBar();
    if (health > before) DamageNews::Healed.Raise(this, health - before);
}
