#pragma once
#include "engine/engine.h"

#include <array>

// What the player has done in one battle. Frequent events such as kills are only counted here, and quests get the sums
// once after the battle.
struct BattleSummary {
    static inline Event<const BattleSummary&> Ended;  // also if the player has left the battle

    enum Killer { ARCHER, SOLDIER, MAGE, GOLEM, OTHER };
    enum End { LEFT, LOST, WON };
    End end = LEFT;
    std::vector<int> kills;  // by enemy id
    std::array<int, OTHER + 1> killsBy{};
    std::vector<int> mageTowers;                                   // BaseTower::TableRow of each mage tower built
    int towersBuilt = 0, towersSold = 0, wavesNotCalledEarly = 0;  // towersBuilt includes upgrades
    bool isAnyHeroDead = false;

    int KillsOf(int enemyId) const;  // -1: all enemies
    bool WasFinished() const { return end != LEFT; }
};
