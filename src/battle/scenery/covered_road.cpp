#include "covered_road.h"

#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/lane_maker.h"
#include "battle/map_controller.h"
#include "battle/units/detection_range.h"
#include "picture/map_layout.h"

REGISTER_COMPONENT(CoveredRoad)

static bool IsCovered(Vec2 place) {
    constexpr float kHalfWidth = 0.6f;
    for (const MapLayout::Positions& road : Battle::Current().map->Layout().tunnels)
        for (size_t i = 1; i < road.size(); ++i)
            if (LaneMaker::DistanceToSegment(place, road[i - 1], road[i]) < kHalfWidth) return true;
    return false;
}

static void SetHidden(BaseEnemy& enemy, bool isHidden) {
    if (!enemy.isDead) enemy.SetDetectable(!isHidden);
    if (enemy.myRange) enemy.myRange->GetNode().SetActive(!isHidden);
}

void CoveredRoad::UpdateHiddenEnemies() {
    std::erase_if(m_inside, [](const PooledRef<BaseEnemy>& enemy) {
        if (enemy && !enemy->isDead && IsCovered(enemy->Position())) return false;
        if (enemy) SetHidden(*enemy, false);
        return true;
    });
    for (Node* node : EnemySpawner::Instance->GetNode().Children()) {
        if (!node->IsActiveSelf() || !IsCovered(node->Position())) continue;
        BaseEnemy* enemy = node->Get<BaseEnemy>();
        if (!enemy || enemy->isDead || enemy->IsType(UnitType::FLY)) continue;
        if (std::ranges::any_of(m_inside, [&](const auto& hidden) { return hidden.Get() == enemy; })) continue;
        m_inside.push_back(enemy);
        SetHidden(*enemy, true);
    }
}
