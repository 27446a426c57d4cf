#include "base_enemy_skill.h"

#include "base_ranged_enemy.h"

void BaseEnemySkill::DescribeFields(Engine::FieldList& describe) {
    Component::DescribeFields(describe);
    describe.Add("rest", rest);
    describe.Add("cooldown", data.cooldown);
    describe.Add("value", data.value);
    describe.Add("ratio", data.ratio);
    describe.Add("time", data.time);
    describe.Add("range", data.range);
    describe.Add("region", data.radius);
    describe.Add("damageType", data.damageType);
}

void BaseEnemySkill::SetData(const EnemySkillData& numbers) {
    data = numbers;
    SetReady(true);
}

void BaseEnemySkill::StartClip(const std::string& clip, int sound) {
    StartCooldown();
    enemy->myAnim->SetTrigger(clip);
    if (sound >= 0) enemy->PlaySkillSound(sound);
    if (rest <= enemy->attackInterval) return;
    enemy->DelayAttack(rest);
    if (!Opponent()) enemy->CancelCombat();  // walks on meanwhile
}

void BaseEnemySkill::StartCooldown(float cooldown) {
    isReady = false;
    Invoke<&BaseEnemySkill::EndCooldown>(cooldown);
}

void BaseEnemySkill::SetReady(bool ready) {
    isReady = ready;
    CancelInvoke<&BaseEnemySkill::EndCooldown>();
}

BaseUnit* BaseEnemySkill::Opponent() const {
    if (BaseUnit* blocker = enemy->target) return blocker;
    const auto* shooter = enemy->As<BaseRangedEnemy>();
    return shooter ? shooter->rangedTarget.Get() : nullptr;
}
