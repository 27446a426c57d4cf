#pragma once
#include "battle/battle.h"
#include "battle/enemies/base_enemy_skill.h"

// A spell of the throne. It reaches the whole map, and is not cast before the wave `firstWave`.
class ThroneSkill : public BaseEnemySkill {
public:
    static constexpr float kReach = 30;
    int firstWave = 0;
    FIELDS(BaseEnemySkill, firstWave)

    bool CanPlay() override { return BaseEnemySkill::CanPlay() && Battle::Current().plan.StartedWaves() >= firstWave; }
};
