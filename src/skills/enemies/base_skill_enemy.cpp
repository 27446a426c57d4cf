#include "base_skill_enemy.h"

#include "units/enemies/base_ranged_enemy.h"

void BaseSkillEnemy::SetData(const SkillData& numbers) {
    data = numbers;
    SetReady(true);
}

void BaseSkillEnemy::StartCooldown(float cooldown) {
    isReady = false;
    Invoke<&BaseSkillEnemy::Ready>(cooldown);
}

void BaseSkillEnemy::SetReady(bool ready) {
    isReady = ready;
    CancelInvoke<&BaseSkillEnemy::Ready>();
}

BaseUnit* BaseSkillEnemy::Opponent() const {
    if (BaseUnit* blocker = enemy->target) return blocker;
    const auto* shooter = enemy->As<BaseRangedEnemy>();
    return shooter ? shooter->rangeTarget.Get() : nullptr;
}
