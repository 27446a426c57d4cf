#pragma once
#include "design/maps/enemy_spawn_info.h"

#include <vector>

// The enemies of one wave: a list for each gate, gates in the order in which they first appear.
class EnemyWave {
public:
    struct GateSpawns {
        int gate = 0;
        std::vector<EnemySpawnInfo> enemies;
    };
    void AddEnemy(const EnemySpawnInfo& enemySpawn);
    const std::vector<GateSpawns>& Gates() const { return m_gates; }
    const std::vector<EnemySpawnInfo>* FindEnemies(int gate) const;  // or none

private:
    std::vector<GateSpawns> m_gates;
};
