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

    int TotalWave() const { return int(m_waves.size()); }
    int CurrentWave() const { return m_currentWave; }  // how many have begun: also the index of the next
    void SetCurrentWave(int wave);
    // As the player is told: a map may keep its last waves to itself.
    int TotalWaveDisplay() const { return std::min(m_shown, TotalWave()); }
    int CurrentWaveDisplay() const { return std::min(m_shown, m_currentWave); }

    const EnemyWave* Get(int wave) const;  // or none
    const EnemyWave* Next() const { return Get(m_currentWave); }
    std::vector<int> EnemyIds() const;  // each that will come, once, the lowest first

private:
    std::vector<EnemyWave> m_waves;
    int m_shown = 0, m_currentWave = 0;
};
