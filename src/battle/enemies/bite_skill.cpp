#include "bite_skill.h"

void BiteSkill::OnCreate() {
    BaseSkillEnemy::OnCreate();
    enemy->OnDealDamage.Add<&BiteSkill::HandleOnDealDamage>(this);
}

void BiteSkill::HandleOnDealDamage(float damage, DamageType, AttackType attackType, BaseUnit*, BaseUnit* victim) {
    if (damage <= 0 || attackType != AttackType::MELEE || !victim || victim->isDead || enemy->isSilent ||
        !CheckCondition())
        return;
    StartCooldown();
    Wound(*victim);
}
