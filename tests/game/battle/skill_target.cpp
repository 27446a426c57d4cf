#include "skill_target.h"

#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/base_hero.h"

std::vector<BaseEnemy*> LivingEnemies() {
    std::vector<BaseEnemy*> all;
    EnemySpawner::Instance->GetNode().GetAll(all);
    std::erase_if(all, [](const BaseEnemy* enemy) { return !enemy->IsActive() || enemy->IsDeadOrDying(); });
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
