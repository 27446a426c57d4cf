#pragma once
#include "engine/engine.h"

#include <array>

// What the player has done in one battle. Everything that happens often is only counted here, and told to the quests
// once, when the battle is over: a death costs the same with two hundred quests as with none.
struct BattleSummary {
    static inline Event<const BattleSummary&> Ended;  // also for a battle that was left

    enum Killer { ARCHER, SOLDIER, MAGE, GOLEM, OTHER };
    enum End { LEFT, LOST, WON };
    End end = LEFT;
    std::vector<int> kills;  // by enemy id
    std::array<int, OTHER + 1> killsBy{};
    std::vector<int> mageTowers;                              // BaseTower::GetTowerId of each that was built
    int towersBuilt = 0, towersSold = 0, wavesNotCalled = 0;  // built: each upgrade, too
    bool isAnyHeroDead = false;

    int KillsOf(int enemyId) const;  // -1: of all
    bool WasFinished() const { return end != LEFT; }
};
