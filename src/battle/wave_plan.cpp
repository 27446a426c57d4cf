#include "wave_plan.h"

#include "battle/enemies/enemy_kind.h"
#include "design/maps/map_waves.h"

#include <set>

static bool IsBoss(int enemyId) { return EnemyKind::Is(enemyId, UnitType::BOSS); }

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

WavePlan::Danger WavePlan::NextAt(int gate) const {
    const std::vector<EnemySpawnInfo>* coming = Next() ? Next()->GetEnemySpawns(gate) : nullptr;
    Danger danger = Danger::NORMAL;
    if (coming)
        for (const EnemySpawnInfo& spawn : *coming) {
            if (IsBoss(spawn.id)) return Danger::BOSS;
            if (EnemyKind::Is(spawn.id, UnitType::FLY)) danger = Danger::FLYER;
        }
    return danger;
}

std::vector<int> WavePlan::EnemyIds() const {
    std::set<int> ids;
    for (const EnemyWave& wave : m_waves)
        for (const EnemyWave::Gate& gate : wave.EnemySpawns())
            for (const EnemySpawnInfo& spawn : gate.enemies) ids.insert(spawn.id);
    return {ids.begin(), ids.end()};
}

int WavePlan::BossId() const {
    int boss = -1;
    for (const int id : EnemyIds())
        if (IsBoss(id)) boss = id;
    return boss;
}
