#include "nimbus.h"

REGISTER_COMPONENT(Nimbus)

void Nimbus::HandleOnTakeDamage(float damage, DamageType type, AttackType attackType, BaseUnit* attacker,
                                BaseUnit* victim) {
    if (isDead) return;
    const float before = health;
    TakeDamage(damage, type, attackType, attacker, victim);
    const float lost = before - health;
    if (attacker) attacker->EventDealDamage(lost, type, attackType, attacker, victim);
    if (BaseSkillHero* silverLining = skillModule.GetSkill(2); isDead && silverLining && silverLining->IsReady)
        silverLining->PlaySkill();
    if (isDead) EventGetKilled(lost, type, attackType, attacker, victim);
}
