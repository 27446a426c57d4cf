#include "bonus_damage_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(BonusDamageEffect)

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
