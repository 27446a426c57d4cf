#pragma once
#include "design/maps/enemy_spawn_info.h"

#include <vector>

// The enemies of one wave, grouped by gate. The gates are in the order of their first enemies.
class EnemyWave {
public:
    struct GateSpawns {
        int gate = 0;
        std::vector<EnemySpawnInfo> enemies;
    };
    void AddEnemy(const EnemySpawnInfo& enemySpawn);
    const std::vector<GateSpawns>& Gates() const { return m_gates; }
    const std::vector<EnemySpawnInfo>* FindEnemies(int gate) const;  // null if there are none

private:
    std::vector<GateSpawns> m_gates;
};
