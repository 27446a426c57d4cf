#include "enemy_spawner.h"

#include "base/random.h"
#include "base_enemy.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "design/units/enemy_tables.h"
#include "picture/animator.h"
#include "picture/headwear.h"

REGISTER_COMPONENT(EnemySpawner)

void EnemySpawner::LoadEnemyData() {
    const BattleSetup& battle = Battle::Current().setup;
    const bool isCup = battle.mode == GameMode::TOURNAMENT;
    m_enemiesData = isCup ? Tables::cupEnemies.All() : Tables::EnemiesOn(battle.difficulty).All();
}

void EnemySpawner::PreloadEnemy(int enemyId) {
    BaseEnemy* enemy = World::Get().templates.Get<BaseEnemy>("Enemies/enemy_" + std::to_string(enemyId));
    if (!enemy || enemyId >= int(m_enemiesData.size())) return;
    enemy->SetData(m_enemiesData[size_t(enemyId)].get());
    if (Animator* animator = enemy->GetNode().GetInChildren<Animator>(); animator && seasonalHeadwear)
        animator->figure = Headwear::NameWith(animator->figure, seasonalHeadwear());
    m_templates[enemyId] = enemy;
}

BaseEnemy* EnemySpawner::FindTemplate(int enemyId) const {
    const auto found = m_templates.find(enemyId);
    return found != m_templates.end() ? found->second.Get() : nullptr;
}

const BaseEnemyData* EnemySpawner::FindData(int enemyId) const {
    return enemyId >= 0 && enemyId < int(m_enemiesData.size()) ? m_enemiesData[size_t(enemyId)].get() : nullptr;
}

BaseEnemy* EnemySpawner::GetEnemy(int id, const EnemyIncrease& increase) {
    BaseEnemy* enemy = nullptr;
    if (std::vector<Ref<BaseEnemy>>& idle = m_pool[id]; !idle.empty()) {
        enemy = idle.back();
        idle.pop_back();
        enemy->GetNode().SetActive(true);
    } else {
        if (!FindTemplate(id)) PreloadEnemy(id);
        if (!FindTemplate(id)) return nullptr;
        enemy = &Instantiate(*FindTemplate(id), &GetNode());
    }
    enemy->SetData(m_enemiesData[size_t(id)].get());
    enemy->Strengthen(increase);
    return enemy;
}

BaseEnemy* EnemySpawner::Summon(int id, const BaseEnemy& summoner, const LaneRef& lane) {
    BaseEnemy* enemy = GetEnemy(id, summoner.increase);
    if (!enemy) return nullptr;
    enemy->Init(lane);
    enemy->gate = summoner.gate;
    enemy->NotifySpawned();
    return enemy;
}

BaseEnemy* EnemySpawner::SummonBeside(int id, const BaseEnemy& summoner) {
    MapController* map = Battle::Current().map;
    const LaneRef lane = map ? map->GateLane(summoner.gate, true) : summoner.lane;
    BaseEnemy* enemy = Summon(id, summoner, lane);
    if (!enemy || !lane || lane->length <= 0) return enemy;
    constexpr float kSpread = 0.4f;
    const float progress = summoner.LaneProgress() + Random::Range(-kSpread, kSpread) / lane->length;
    enemy->PlaceOnLane(lane->PositionAt(std::clamp(progress, 0.f, 1.f)));
    return enemy;
}

void EnemySpawner::ReturnEnemy(BaseEnemy& enemy) {
    if (!enemy.GetNode().IsActiveSelf()) return;  // already in the pool
    enemy.GetNode().Recycle();
    m_pool[enemy.id].push_back(&enemy);
}

void EnemySpawner::KillAll() {
    constexpr int kRounds = 2;  // the second round kills enemies that replace the dead, like the orc of a warg rider
    for (int i = 0; i < kRounds; ++i) {
        const std::vector<Node*> nodes = GetNode().Children();
        for (Node* node : nodes)
            if (auto* enemy = node->Get<BaseEnemy>(); enemy && node->IsActive() && !enemy->isDead)
                enemy->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME, enemy});
    }
}
