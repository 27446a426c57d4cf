#include "skill_target.h"

#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/base_hero.h"

std::vector<BaseEnemy*> LivingEnemies() {
    std::vector<BaseEnemy*> all;
    // only the spawner's own children: the last map has a king on his throne, who does not fight yet
    for (Node* node : EnemySpawner::Instance->GetNode().Children())
        if (auto* enemy = node->Get<BaseEnemy>(); enemy && node->IsActive() && !enemy->IsDeadOrDying())
            all.push_back(enemy);
    return all;
}

std::optional<Vec2> FindSkillTarget(const BaseHero& hero) {
    const BaseHeroSkill* skill = hero.skillModule.PlayerSkill();
    if (hero.IsDeadOrDying() || hero.skillModule.charges.SecondsLeft() > 0 || !skill || !skill->isReady) return {};
    constexpr float kCrowd = 1.2f, kWalk = 2.5f;
    const float maxDistance = skill->needsTargetPosition && skill->range == 0 ? 100 : kWalk;
    const auto enemies = LivingEnemies();
    Vec2 best;
    int most = 0;
    for (const BaseEnemy* enemy : enemies) {
        if (enemy->IsType(UnitType::FLY) || (enemy->Position() - hero.Position()).Length() > maxDistance) continue;
        int crowd = enemy->IsType(UnitType::BOSS) ? 3 : 0;
        for (const BaseEnemy* other : enemies)
            crowd += (other->Position() - enemy->Position()).Length() < kCrowd && !other->IsType(UnitType::FLY);
        if (crowd > most) most = crowd, best = enemy->Position();
    }
    if (most < 3) return {};
    return best;
}
