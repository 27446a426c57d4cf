#include "enemy_wave.h"

void EnemyWave::AddEnemy(const EnemySpawnInfo& enemySpawn) {
    const auto gate = std::ranges::find(m_gates, enemySpawn.gate, &GateSpawns::gate);
    if (gate == m_gates.end()) m_gates.push_back({enemySpawn.gate, {enemySpawn}});
    else gate->enemies.push_back(enemySpawn);
}

const std::vector<EnemySpawnInfo>* EnemyWave::FindEnemies(int gate) const {
    const auto found = std::ranges::find(m_gates, gate, &GateSpawns::gate);
    return found == m_gates.end() ? nullptr : &found->enemies;
}
