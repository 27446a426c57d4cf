#pragma once
#include "battle/battle_setup.h"

#include <functional>

// For the popup "SelectHeroScene": a battle that still lacks heroes, and what to do when the player has chosen them.
struct HeroChoice {
    BattleSetup battle;
    std::function<void(const BattleSetup&)> play;  // not called for who turns back
};
