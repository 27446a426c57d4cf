#include "covered_road.h"

#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/units/range.h"

REGISTER_COMPONENT(CoveredRoad)

bool CoveredRoad::Covers(Vec2 place) const {
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec2 way = points[i] - points[i - 1], own = place - points[i - 1];
        const float part = std::clamp(Dot(own, way) / std::max(way.LengthSquared(), 1e-6f), 0.0f, 1.0f);
        if ((own - way * part).LengthSquared() < halfWidth * halfWidth) return true;
    }
    return false;
}

void CoveredRoad::SetHidden(BaseEnemy& enemy, bool isHidden) {
    if (!enemy.isDead) enemy.SetInSight(!isHidden);
    if (enemy.myRange) enemy.myRange->GetNode().SetActive(!isHidden);
}

void CoveredRoad::Look() {
    std::erase_if(m_inside, [this](const LifeRef<BaseEnemy>& enemy) {
        if (enemy && !enemy->isDead && Covers(enemy->Position())) return false;
        if (enemy) SetHidden(*enemy, false);
        return true;
    });
    if (!EnemySpawner::Instance) return;
    for (Node* node : EnemySpawner::Instance->GetNode().Children()) {
        BaseEnemy* enemy = node->IsActiveSelf() ? node->Get<BaseEnemy>() : nullptr;
        if (!enemy || enemy->isDead || enemy->IsType(UnitType::FLY) || !Covers(enemy->Position())) continue;
        if (std::ranges::any_of(m_inside, [&](const auto& one) { return one.Get() == enemy; })) continue;
        m_inside.push_back(enemy);
        SetHidden(*enemy, true);
    }
}
