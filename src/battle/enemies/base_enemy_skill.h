#pragma once
#include "base_enemy.h"
#include "battle/statuses/afflict.h"
#include "design/units/enemy_skill_data.h"

// A skill of the enemy on whose object it stands. The first one's numbers are enemySkills/enemy<id>_skill0.csv, a row
// for each difficulty, or stand in the template when there is none: <MySkill cooldown="12" time="2"/>. Active ones are
// chosen when the enemy attacks, in place of a blow; passive ones act by themselves. SetData begins each life: what a
// skill must forget is forgotten there.
class BaseEnemySkill : public Component {
public:
    Ref<BaseEnemy> enemy;
    bool isReady = false;  // not cooling down
    bool isPassive = false;
    EnemySkillData data;

    void DescribeFields(Engine::FieldList& describe) override;
    virtual void SetData(const EnemySkillData& numbers);
    virtual bool CanPlay() { return isReady && enemy->CanUseSkill(); }
    virtual void PlaySkill() { StartCooldown(); }             // begins a clip, which calls the rest
    void StartClip(const std::string& clip, int sound = -1);  // with the cooldown; -1: no sound yet
    void StartCooldown() { StartCooldown(data.cooldown); }
    void StartCooldown(float cooldown);
    void SetReady(bool ready);

protected:
    void OnCreate() override { enemy = Get<BaseEnemy>(); }
    BaseUnit* Opponent() const;  // who blocks it, else whom it shoots at

private:
    void EndCooldown() { isReady = true; }
};
