#pragma once
#include "battle/battle.h"
#include "battle/enemies/base_skill_enemy.h"

// A spell of the throne reaches all of the map, and waits for its wave.
class ThroneSkill : public BaseSkillEnemy {
public:
    static constexpr float kReach = 30;
    int waveToReady = 0;
    FIELDS(BaseSkillEnemy, waveToReady)

    bool CheckCondition() override {
        return BaseSkillEnemy::CheckCondition() && Battle::Now().plan.CurrentWave() >= waveToReady;
    }
};
