#include "baby_spider_environment.h"

#include "base/layer_constants.h"
#include "base/random_utils.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/event_manager.h"
#include "battle/game_controller.h"
#include "battle/game_data.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(BabySpiderEnvironment)

using Gameplay::GameData;

void BabySpiderEnvironment::OnStart() {
    EventManager::NewWaveStarted.Add<&BabySpiderEnvironment::HandleNewWaveStarted>(this);
}

void BabySpiderEnvironment::HandleNewWaveStarted(int) {
    EventManager::NewWaveStarted.Remove<&BabySpiderEnvironment::HandleNewWaveStarted>(this);
    if (cooldown > 0 && !enemyIds.empty()) Start(IEStartSpawnEnemy());
    else LogError("[Environment] a nest without a pause or without enemies");
}

Routine BabySpiderEnvironment::IEStartSpawnEnemy() {
    co_await Seconds(timeDelay);
    while (GameData::Instance().CurrentWave() < waveStartSpawn) co_await Seconds(1);
    for (bool isLast = false; !isLast;) {
        isLast = GameController::Instance->lastEnemy;
        co_await Seconds(cooldown);
        for (int i = 0; i < numberEnemy && Strength(); ++i) {
            co_await Seconds(RandomUtils::Range(0.0f, deltaTimeSpawn));
            if (GameController::IsEndGame()) co_return;
            SpawnEnemy();
        }
    }
}

// Of the first enemy of the wave that runs.
const EnemySpawnInfo* BabySpiderEnvironment::Strength() const {
    const GameData& data = GameData::Instance();
    const EnemyWave* wave = data.GetEnemyWave(std::min(data.CurrentWave(), data.TotalWave - 1));
    if (!wave) return nullptr;
    for (const EnemyWave::Gate& one : wave->EnemySpawns())
        if (!one.enemies.empty()) return &one.enemies[0];
    return nullptr;
}

void BabySpiderEnvironment::SpawnEnemy() {
    const EnemySpawnInfo* strength = Strength();
    const int id = enemyIds[size_t(RandomUtils::Range(0, int(enemyIds.size())))];
    BaseEnemy* enemy = strength ? EnemySpawner::Instance->GetEnemy(id, *strength) : nullptr;
    if (!enemy) return;
    enemy->Init(MapController::Instance->GetWayPoint(gate, true));
    enemy->gate = gate;
    EventManager::OnNewEnemySpawned(enemy);
    Start(IESetCollider(enemy));
}

Routine BabySpiderEnvironment::IESetCollider(LifeRef<BaseEnemy> enemy) {
    constexpr float kEmergence = 1;
    enemy->GetNode().SetLayer(LayerConstants::DEFAULT);
    co_await Seconds(kEmergence);
    if (enemy && !enemy->isDead) enemy->GetNode().SetLayer(LayerConstants::ENEMY);
}
