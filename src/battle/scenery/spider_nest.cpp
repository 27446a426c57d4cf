#include "spider_nest.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/map_controller.h"
#include "picture/map_layout.h"

#include <ranges>

REGISTER_COMPONENT(SpiderNest)

void SpiderNest::OnStart() { BattleNews::NewWaveStarted.Add<&SpiderNest::HandleNewWaveStarted>(this); }

void SpiderNest::HandleNewWaveStarted(int) {
    BattleNews::NewWaveStarted.Remove<&SpiderNest::HandleNewWaveStarted>(this);
    if (cooldown > 0 && !enemyIds.empty()) Start(Hatching());
    else LogError("[Environment] a nest without a pause or without enemies");
}

Routine SpiderNest::Hatching() {
    co_await Seconds(timeDelay);
    while (Battle::Now().plan.CurrentWave() < waveStartSpawn) co_await Seconds(1);
    for (bool isLast = false; !isLast;) {
        isLast = Battle::Now().lastEnemy;
        co_await Seconds(cooldown);
        for (int i = 0; i < numberEnemy && Strength(); ++i) {
            co_await Seconds(Chance::Range(0.0f, deltaTimeSpawn));
            if (Battle::Now().IsDecided()) co_return;
            SpawnEnemy();
        }
    }
}

// Of the first enemy of the next wave, or of the last.
const EnemyIncrease* SpiderNest::Strength() const {
    const Battle& battle = Battle::Now();
    const EnemyWave* wave = battle.plan.Get(std::min(battle.plan.CurrentWave(), battle.plan.TotalWave() - 1));
    if (!wave) return nullptr;
    for (const EnemyWave::Gate& one : wave->EnemySpawns())
        if (!one.enemies.empty()) return &one.enemies[0].increase;
    return nullptr;
}

int SpiderNest::NearestGate() const {
    const std::vector<MapLayout::Places>& roads = Battle::Now().map->Layout().roads;
    const Vec2 nest = GetNode().Position();
    const auto distance = [nest](const MapLayout::Places& road) {
        return std::ranges::min(road | std::views::transform([nest](Vec2 place) { return (place - nest).Length(); }));
    };
    return int(std::ranges::min_element(roads, {}, distance) - roads.begin());
}

void SpiderNest::SpawnEnemy() {
    const EnemyIncrease* strength = Strength();
    const int id = enemyIds[size_t(Chance::Range(0, int(enemyIds.size())))];
    BaseEnemy* enemy = strength ? EnemySpawner::Instance->GetEnemy(id, *strength) : nullptr;
    if (!enemy) return;
    enemy->gate = NearestGate();
    enemy->Init(Battle::Now().map->GetWayPoint(enemy->gate, true));
    enemy->PutDown(GetNode().Position());
    enemy->Announce();
    SoundManager::PlaySound("battle/roots");
    Start(CrawlingOut(enemy));
}

Routine SpiderNest::CrawlingOut(LifeRef<BaseEnemy> enemy) {
    constexpr float kEmergence = 1;
    const Ref<UnitAnimation> body = enemy->myAnim;  // it will be somebody else's, if this one dies at once
    body->layer = Layer::LYING;
    enemy->GetNode().SetLayer(LayerConstants::DEFAULT);
    co_await Seconds(kEmergence);
    if (enemy && !enemy->isDead) enemy->GetNode().SetLayer(LayerConstants::ENEMY);
    co_await Seconds(kEmergence);
    if (body) body->layer = Layer::UNITS;
}
