#include "wave_plan.h"

#include "design/maps/map_waves.h"

#include <set>

WavePlan::WavePlan(const MapWaves& table) : m_waves(table.waves.size()) {
    for (size_t i = 0; i < m_waves.size(); ++i)
        for (const EnemySpawnInfo& spawn : table.waves[i]) m_waves[i].AddEnemy(spawn);
    m_shownWaveCount = table.shownWaveCount ? table.shownWaveCount : WaveCount();
}

void WavePlan::SetStartedWaves(int wave) {
    m_startedWaves = wave;
    WaveChanged.Raise();
}

const EnemyWave* WavePlan::FindWave(int wave) const {
    return wave >= 0 && wave < WaveCount() ? &m_waves[size_t(wave)] : nullptr;
}

std::vector<int> WavePlan::EnemyIds() const {
    std::set<int> ids;
    for (const EnemyWave& wave : m_waves)
        for (const EnemyWave::GateSpawns& gate : wave.Gates())
            for (const EnemySpawnInfo& spawn : gate.enemies) ids.insert(spawn.id);
    return {ids.begin(), ids.end()};
}
