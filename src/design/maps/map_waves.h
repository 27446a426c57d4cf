#pragma once
#include "design/units/forbidden_tower.h"
#include "enemy_spawn_info.h"

#include <string>
#include <vector>

// What a map's table says of its battle.
struct MapWaves {
    static constexpr int kGates = 50;
    int gold = 0, health = 0;
    int nextButtonDelay = 0, nextWaveDelay = 0;  // seconds; battles go by the second alone
    int livesFor3Stars = 0, livesFor2Stars = 0;  // lives that must be left
    int shownWaveCount = 0;                      // as shown; 0: all of them
    int minBonusGem = 0, maxBonusGem = 0;
    std::vector<ForbiddenTower> forbiddenTowers;
    std::vector<std::vector<EnemySpawnInfo>> waves;

    // Refuses a table that no battle could be played with: waves left out, enemies that do not exist.
    static MapWaves Read(const std::string& table, int numberOfEnemies);
};
