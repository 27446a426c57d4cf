#pragma once
#include "base/types/game_mode.h"

// Tells the world map which battle to offer at once.
struct WorldmapSelectMapData {
    int idMap = 0;
    GameMode playType = GameMode::CAMPAIGN;
    DifficultyType difficultyType = DifficultyType::NORMAL;
};
