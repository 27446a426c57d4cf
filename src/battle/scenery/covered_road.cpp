#include "covered_road.h"

#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/map_controller.h"
#include "battle/units/detection_range.h"

REGISTER_COMPONENT(CoveredRoad)

static void SetHidden(BaseEnemy& enemy, bool isHidden) {
    if (!enemy.isDead) enemy.SetDetectable(!isHidden);
    if (enemy.myRange) enemy.myRange->GetNode().SetActive(!isHidden);
}

void CoveredRoad::UpdateHiddenEnemies() {
    const MapController& map = *Battle::Current().map;
    std::erase_if(m_inside, [&map](const PooledRef<BaseEnemy>& enemy) {
        if (enemy && !enemy->isDead && map.IsInTunnel(enemy->Position())) {
            if (enemy->GetNode().Layer() == LayerConstants::ENEMY) SetHidden(*enemy, true);  // a spell has revealed it
            return false;
        }
        if (enemy) SetHidden(*enemy, false);
        return true;
    });
    for (Node* node : EnemySpawner::Instance->GetNode().Children()) {
        if (!node->IsActiveSelf() || !map.IsInTunnel(node->Position())) continue;
        BaseEnemy* enemy = node->Get<BaseEnemy>();
        if (!enemy || enemy->isDead || enemy->IsType(UnitType::FLY)) continue;
        if (std::ranges::any_of(m_inside, [&](const auto& hidden) { return hidden.Get() == enemy; })) continue;
        m_inside.push_back(enemy);
        SetHidden(*enemy, true);
    }
}
