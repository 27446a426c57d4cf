#pragma once
#include "battle/battle_result.h"
#include "engine/event.h"
#include "player/map_item.h"

#include <optional>
#include <string>

// Why the player comes to the world map, if there is a reason.
struct WorldMapVisit {
    std::optional<MapPlayData> next = {};     // a battle to offer at once
    std::optional<BattleResult> fought = {};  // the one that has just ended
    std::string room = {};                    // a screen that he wants to go on to
    bool wasStopped = false;                  // something has opened by itself on the way: enough for one return
    static constexpr const char* scene = "WorldMap";

    static inline Engine::Event<const MapPlayData&> BattleWanted;  // from a screen above the map
};
