#include "nimbus.h"

REGISTER_COMPONENT(Nimbus)

void Nimbus::HandleOnTakeDamage(const Hit& hit) {
    if (isDead) return;
    const float before = health;
    TakeDamage(hit);
    const Hit dealt = hit.With(before - health);
    if (hit.attacker) hit.attacker->EventDealDamage(dealt);
    if (BaseSkillHero* silverLining = skillModule.GetSkill(2); isDead && silverLining && silverLining->isReady)
        silverLining->PlaySkill();
    if (isDead) EventGetKilled(dealt);
}
