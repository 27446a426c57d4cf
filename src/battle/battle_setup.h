#pragma once
#include "base/types/game_mode.h"

#include <vector>

// The choices for a battle, made on the screen that starts it. A replay uses them again.
struct BattleSetup {
    int mapId = 0;       // from 0
    int trialIndex = 0;  // selects the wave table of a hero trial; in other modes mapId selects it
    DifficultyType difficulty = DifficultyType::NORMAL;
    GameMode mode = GameMode::CAMPAIGN;
    std::vector<int> heroes = {0};  // ids, in the order of the hero buttons
    int maxItemUses = 1000;         // for all power items together
    static constexpr const char* scene = "GamePlay";
};
