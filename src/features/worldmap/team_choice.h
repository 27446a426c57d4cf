#pragma once
#include "battle/battle_setup.h"

#include <functional>

// A battle that still lacks heroes, and what to do when the player has chosen them.
struct TeamChoice {
    BattleSetup battle;
    std::function<void(const BattleSetup&)> onPlay;  // not called for who turns back
    std::vector<int> team = {};                      // whom he had chosen already; none: those of last time
    static constexpr const char* scene = "SelectHeroScene";
};
