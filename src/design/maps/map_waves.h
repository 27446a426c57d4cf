#pragma once
#include "design/units/forbidden_tower.h"
#include "enemy_spawn_info.h"

#include <string>
#include <vector>

// The settings and waves of a battle, from a map's table.
struct MapWaves {
    static constexpr int kGates = 50;
    int gold = 0, health = 0;
    int nextButtonDelay = 0, nextWaveDelay = 0;  // seconds; nextButtonDelay is unused
    int livesFor3Stars = 0, livesFor2Stars = 0;  // lives that the player must have left
    int shownWaveCount = 0;                      // the number of waves that players see; 0: all
    int minBonusGem = 0, maxBonusGem = 0;
    std::vector<ForbiddenTower> forbiddenTowers;
    std::vector<std::vector<EnemySpawnInfo>> waves;

    // Throws for a table that no battle can use, for example with missing waves or unknown enemies.
    static MapWaves Read(const std::string& table, int numberOfEnemies);
};
