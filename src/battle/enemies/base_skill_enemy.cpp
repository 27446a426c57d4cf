#include "base_skill_enemy.h"

#include "base_ranged_enemy.h"

void BaseSkillEnemy::DescribeFields(Engine::FieldList& describe) {
    Component::DescribeFields(describe);
    describe.Add("cooldown", data.cooldown);
    describe.Add("value", data.value);
    describe.Add("ratio", data.ratio);
    describe.Add("time", data.time);
    describe.Add("range", data.range);
    describe.Add("region", data.region);
    describe.Add("damageType", data.damageType);
}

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
