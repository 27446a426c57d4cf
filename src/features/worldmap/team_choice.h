#pragma once
#include "battle/battle_setup.h"

#include <functional>

// A battle that still needs a team, and what happens after the player has chosen the heroes.
struct TeamChoice {
    BattleSetup battle;
    std::function<void(const BattleSetup&)> onPlay;  // not called if the player goes back
    std::vector<int> team = {};                      // hero ids to start with; empty: the saved team
    static constexpr const char* scene = "SelectHeroScene";
};
