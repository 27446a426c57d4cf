#include "spider_nest.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/map_controller.h"

REGISTER_COMPONENT(SpiderNest)

void SpiderNest::OnStart() { BattleEvents::NewWaveStarted.Add<&SpiderNest::HandleNewWaveStarted>(this); }

void SpiderNest::HandleNewWaveStarted(int) {
    BattleEvents::NewWaveStarted.Remove<&SpiderNest::HandleNewWaveStarted>(this);
    if (cooldown > 0 && !enemyIds.empty()) Start(Hatching());
    else LogError("SpiderNest needs a cooldown and enemyIds");
}

Routine SpiderNest::Hatching() {
    co_await Seconds(startDelay);
    while (Battle::Current().plan.StartedWaves() < firstWave) co_await Seconds(1);
    bool isLast = false;
    while (!isLast) {
        isLast = Battle::Current().hasSpawnedAll;
        co_await Seconds(cooldown);
        const EnemyIncrease* found = NextWaveIncrease();
        if (!found) continue;
        const EnemyIncrease increase = *found;  // for all, even if the next wave begins meanwhile
        for (int i = 0; i < enemyCount; ++i) {
            co_await Seconds(Random::Range(0.0f, maxSpawnDelay));
            if (Battle::Current().IsDecided()) co_return;
            SpawnEnemy(increase);
        }
    }
}

// The bonus of the first enemy in the next wave, or in the last wave when all have started.
const EnemyIncrease* SpiderNest::NextWaveIncrease() const {
    const Battle& battle = Battle::Current();
    const EnemyWave* wave = battle.plan.FindWave(std::min(battle.plan.StartedWaves(), battle.plan.WaveCount() - 1));
    if (!wave) return nullptr;
    for (const EnemyWave::GateSpawns& spawns : wave->Gates())
        if (!spawns.enemies.empty()) return &spawns.enemies[0].increase;
    return nullptr;
}

void SpiderNest::SpawnEnemy(const EnemyIncrease& increase) {
    BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(Random::Pick(enemyIds), increase);
    if (!enemy) return;
    const MapController& map = *Battle::Current().map;
    enemy->gate = map.NearestGate(GetNode().Position());
    enemy->Init(map.GateLane(enemy->gate, true));
    enemy->PlaceOnLane(GetNode().Position());
    enemy->NotifySpawned();
    hatchSound.Play();
    Start(CrawlingOut(enemy));
}

Routine SpiderNest::CrawlingOut(PooledRef<BaseEnemy> enemy) {
    constexpr float kEmergeTime = 1;
    const Ref<UnitAnimation> animation = enemy->myAnim;  // kept to reset its layer even if the enemy dies first
    animation->layer = Layer::LYING;
    enemy->GetNode().SetLayer(LayerConstants::DEFAULT);
    co_await Seconds(kEmergeTime);
    if (enemy && !enemy->isDead) enemy->GetNode().SetLayer(LayerConstants::ENEMY);
    co_await Seconds(kEmergeTime);
    if (animation) animation->layer = Layer::UNITS;
}
