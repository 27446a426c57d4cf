#include "wave_plan.h"

#include "design/maps/map_waves.h"

#include <set>

WavePlan::WavePlan(const MapWaves& table) : m_waves(table.waves.size()) {
    for (size_t i = 0; i < m_waves.size(); ++i)
        for (const EnemySpawnInfo& spawn : table.waves[i]) m_waves[i].AddEnemy(spawn);
    m_shown = table.limitTotalWave ? table.limitTotalWave : TotalWave();
}

void WavePlan::SetCurrentWave(int wave) {
    m_currentWave = wave;
    WaveChanged.Raise();
}

const EnemyWave* WavePlan::Get(int wave) const {
    return wave >= 0 && wave < TotalWave() ? &m_waves[size_t(wave)] : nullptr;
}

std::vector<int> WavePlan::EnemyIds() const {
    std::set<int> ids;
    for (const EnemyWave& wave : m_waves)
        for (const EnemyWave::Gate& gate : wave.EnemySpawns())
            for (const EnemySpawnInfo& spawn : gate.enemies) ids.insert(spawn.id);
    return {ids.begin(), ids.end()};
}
