#include "bite_skill.h"

void BiteSkill::OnCreate() {
    BaseEnemySkill::OnCreate();
    enemy->onDealDamage.Add<&BiteSkill::HandleOnDealDamage>(this);
}

void BiteSkill::HandleOnDealDamage(const Hit& hit) {
    if (hit.damage <= 0 || hit.attackType != AttackType::MELEE || !hit.victim || hit.victim->isDead) return;
    if (worksWhenStunned ? !isReady : !CanPlay()) return;
    StartCooldown();
    Wound(*hit.victim);
}
