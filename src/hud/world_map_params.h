#pragma once
#include "battle/battle_result.h"
#include "engine/event.h"
#include "player/map_item.h"

#include <optional>
#include <string>

// What the world map opens or animates first. By default, nothing.
struct WorldMapParams {
    std::optional<MapSelection> nextBattle = {};  // a battle to offer at once
    std::optional<BattleResult> lastBattle = {};  // the battle that has just ended
    std::string nextScreen = {};                  // a screen to open at once
    bool hasShownPopup = false;  // a popup has already opened after the battle, so no daily popup follows
    static constexpr const char* scene = "WorldMap";

    static inline Engine::Event<const MapSelection&> BattleRequested;  // raised by screens above the map
};
