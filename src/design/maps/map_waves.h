#pragma once
#include "design/units/tower_info.h"
#include "enemy_spawn_info.h"

#include <string>
#include <vector>

// What a map's table says of its battle.
struct MapWaves {
    static constexpr int kGates = 50;
    int gold = 0, health = 0;
    int timeShowButtonNext = 0, timeAutoNextWave = 0;  // seconds; battles go by the second alone
    int rate3Star = 0, rate2Star = 0;                  // lives that must be left
    int limitTotalWave = 0;                            // as shown; 0: all of them
    int minBonusGem = 0, maxBonusGem = 0;
    std::vector<TowerInfo> locks;
    std::vector<std::vector<EnemySpawnInfo>> waves;

    // Refuses a table that no battle could be played with: waves left out, enemies that do not exist.
    static MapWaves Read(const std::string& table, int numberOfEnemies);
};
