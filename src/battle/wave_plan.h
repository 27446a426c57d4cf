#pragma once
#include "enemy_wave.h"
#include "engine/event.h"

struct MapWaves;

// The waves of a battle, and the number of waves that have started.
class WavePlan {
public:
    static inline Event<> WaveChanged;

    WavePlan() = default;
    explicit WavePlan(const MapWaves& table);

    int WaveCount() const { return int(m_waves.size()); }
    int StartedWaves() const { return m_startedWaves; }  // also the index of the next wave
    void SetStartedWaves(int wave);
    // The same counts as the player sees them. They leave out the last waves of some maps.
    int ShownWaveCount() const { return std::min(m_shownWaveCount, WaveCount()); }
    int ShownStartedWaves() const { return std::min(m_shownWaveCount, m_startedWaves); }

    const EnemyWave* FindWave(int wave) const;  // null if there is none
    const EnemyWave* FindNextWave() const { return FindWave(m_startedWaves); }
    std::vector<int> EnemyIds() const;  // of all waves, ascending and without duplicates

private:
    std::vector<EnemyWave> m_waves;
    int m_shownWaveCount = 0, m_startedWaves = 0;
};
