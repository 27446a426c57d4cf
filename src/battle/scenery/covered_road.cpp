#include "covered_road.h"

#include "battle/covered.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/units/range.h"

REGISTER_COMPONENT(CoveredRoad)

void CoveredRoad::SetHidden(BaseEnemy& enemy, bool isHidden) {
    if (!enemy.isDead) enemy.SetInSight(!isHidden);
    if (enemy.myRange) enemy.myRange->GetNode().SetActive(!isHidden);
}

void CoveredRoad::Look() {
    std::erase_if(m_inside, [](const LifeRef<BaseEnemy>& enemy) {
        if (enemy && !enemy->isDead && IsCovered(enemy->Position())) return false;
        if (enemy) SetHidden(*enemy, false);
        return true;
    });
    for (Node* node : EnemySpawner::Instance->GetNode().Children()) {
        BaseEnemy* enemy = node->IsActiveSelf() ? node->Get<BaseEnemy>() : nullptr;
        if (!enemy || enemy->isDead || enemy->IsType(UnitType::FLY) || !IsCovered(enemy->Position())) continue;
        if (std::ranges::any_of(m_inside, [&](const auto& one) { return one.Get() == enemy; })) continue;
        m_inside.push_back(enemy);
        SetHidden(*enemy, true);
    }
}
