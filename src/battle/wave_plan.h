#pragma once
#include "enemy_wave.h"
#include "engine/event.h"

struct MapWaves;

// The waves of a battle, and how many have begun.
class WavePlan {
public:
    static inline Event<> WaveChanged;

    WavePlan() = default;
    explicit WavePlan(const MapWaves& table);

    int WaveCount() const { return int(m_waves.size()); }
    int StartedWaves() const { return m_startedWaves; }  // how many have begun: also the index of the next
    void SetStartedWaves(int wave);
    // As the player is told: a map may keep its last waves to itself.
    int ShownWaveCount() const { return std::min(m_shownWaveCount, WaveCount()); }
    int ShownStartedWaves() const { return std::min(m_shownWaveCount, m_startedWaves); }

    const EnemyWave* FindWave(int wave) const;  // or none
    const EnemyWave* FindNextWave() const { return FindWave(m_startedWaves); }
    std::vector<int> EnemyIds() const;  // each that will come, once, the lowest first

private:
    std::vector<EnemyWave> m_waves;
    int m_shownWaveCount = 0, m_startedWaves = 0;
};
