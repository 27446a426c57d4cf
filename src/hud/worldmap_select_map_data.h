#pragma once
#include "base/types/game_mode.h"
#include "engine/event.h"

// Tells the world map which battle to offer at once.
struct WorldmapSelectMapData {
    int idMap = 0;
    GameMode playType = GameMode::CAMPAIGN;
    DifficultyType difficultyType = DifficultyType::NORMAL;

    static inline Engine::Event<const WorldmapSelectMapData&> Wanted;  // from a screen above the map
};
