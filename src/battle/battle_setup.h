#pragma once
#include "base/types/game_mode.h"

#include <vector>

// What a battle is to be: filled by the screen that leads into it. The Battle keeps it, also for a replay.
struct BattleSetup {
    int mapId = 0;       // from 0
    int trialIndex = 0;  // a trial's own table of waves; all other battles have that of their map
    DifficultyType difficulty = DifficultyType::NORMAL;
    GameMode mode = GameMode::CAMPAIGN;
    std::vector<int> heroes = {0};  // in the order of their buttons
    int maxItemUses = 1000;         // how many uses of power items it allows
    static constexpr const char* scene = "GamePlay";
};
