#pragma once
#include "base_enemy.h"
#include "battle/statuses/afflict.h"
#include "design/units/enemy_skill_data.h"

// A skill of the enemy on the same object. An enemy's skills read their numbers from the tables
// EnemyDataLoader/enemySkills/enemy<id>_skill<index>.csv, with a row for each difficulty. Skills without a table come
// last. They get their numbers from the template: <MySkill cooldown="12" time="2"/>. An enemy plays its active skills
// in place of ordinary attacks; passive skills react to events. SetData is called for each new life of a pooled enemy,
// so overrides reset their state there.
class BaseEnemySkill : public Component {
public:
    Ref<BaseEnemy> enemy;
    bool isReady = false;  // the cooldown is over
    bool isPassive = false;
    float rest = 0;  // the least seconds from the cast to the enemy's next attack
    EnemySkillData data;

    void DescribeFields(Engine::FieldList& describe) override;
    virtual void SetData(const EnemySkillData& numbers);
    virtual bool CanPlay() { return isReady && enemy->CanUseSkill(); }
    virtual void PlaySkill() { StartCooldown(); }  // overrides start a clip that calls the skill's operations
    void StartClip(const std::string& clip, int sound = -1);  // also starts the cooldown and the rest; -1: no sound
    void StartCooldown() { StartCooldown(data.cooldown); }
    void StartCooldown(float cooldown);
    void SetReady(bool ready);  // ends the cooldown, also for a skill that finds its victims gone

protected:
    void OnCreate() override { enemy = Get<BaseEnemy>(); }
    BaseUnit* Opponent() const;  // the blocker, else the ranged target; may be null

private:
    void EndCooldown() { isReady = true; }
};
