#pragma once
#include "battle/battle.h"
#include "battle/enemies/base_enemy_skill.h"

// A spell of the throne reaches all of the map, and waits for its wave.
class ThroneSkill : public BaseEnemySkill {
public:
    static constexpr float kReach = 30;
    int waveToReady = 0;
    FIELDS(BaseEnemySkill, waveToReady)

    bool CheckCondition() override {
        return BaseEnemySkill::CheckCondition() && Battle::Now().plan.CurrentWave() >= waveToReady;
    }
};
