#pragma once
#include "battle/battle_result.h"
#include "engine/event.h"
#include "player/map_item.h"

#include <optional>
#include <string>

// Why the player comes to the world map, if there is a reason.
struct WorldMapParams {
    std::optional<MapPlayData> nextBattle = {};   // a battle to offer at once
    std::optional<BattleResult> lastBattle = {};  // the one that has just ended
    std::string nextScreen = {};                  // a screen that he wants to go on to
    bool wasInterrupted = false;                  // something has opened by itself on the way: enough for one return
    static constexpr const char* scene = "WorldMap";

    static inline Engine::Event<const MapPlayData&> BattleRequested;  // from a screen above the map
};
