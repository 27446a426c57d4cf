#include "enemy_kind.h"

#include "battle/wave_plan.h"

const BaseEnemy* EnemyKind::Find(int id) {
    const std::string name = "Enemies/enemy_" + std::to_string(id);
    Engine::Templates& templates = World::Get().templates;
    return templates.Has(name) ? templates.Get<BaseEnemy>(name) : nullptr;
}

EnemyKind::Danger EnemyKind::NextDanger(const WavePlan& plan, int gate) {
    const std::vector<EnemySpawnInfo>* coming = plan.FindNextWave() ? plan.FindNextWave()->FindEnemies(gate) : nullptr;
    Danger danger = Danger::NORMAL;
    if (coming)
        for (const EnemySpawnInfo& spawn : *coming) {
            if (HasType(spawn.id, UnitType::BOSS)) return Danger::BOSS;
            if (HasType(spawn.id, UnitType::FLY)) danger = Danger::FLYER;
        }
    return danger;
}

bool EnemyKind::HasBoss(const WavePlan& plan) {
    return std::ranges::any_of(plan.EnemyIds(), [](int id) { return HasType(id, UnitType::BOSS); });
}
