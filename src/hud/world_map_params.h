#pragma once
#include "battle/battle_result.h"
#include "engine/event.h"
#include "player/map_item.h"

#include <optional>
#include <string>

// What the world map shows first, if the player comes for a reason.
struct WorldMapParams {
    std::optional<MapPlayData> nextBattle = {};   // a battle to offer at once
    std::optional<BattleResult> lastBattle = {};  // the battle that has just ended
    std::string nextScreen = {};                  // a screen to open at once
    bool hasShownPopup = false;                   // a popup has already opened on the way, so no other follows
    static constexpr const char* scene = "WorldMap";

    static inline Engine::Event<const MapPlayData&> BattleRequested;  // from a screen above the map
};
