#include "bite_skill.h"

void BiteSkill::OnCreate() {
    BaseEnemySkill::OnCreate();
    enemy->onDealDamage.Add<&BiteSkill::HandleOnDealDamage>(this);
}

void BiteSkill::HandleOnDealDamage(const Hit& hit) {
    if (hit.damage <= 0 || hit.kind != AttackType::MELEE || !hit.victim || hit.victim->isDead) return;
    if (isInstinct ? !isReady : !CheckCondition()) return;
    StartCooldown();
    Wound(*hit.victim);
}
