#pragma once
#include "base/layer_constants.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/statuses/afflict.h"
#include "ids/effect_id.h"

// What a skill's damage gives back to him.
inline void StealLife(BaseUnit& hero, float damage) { hero.Heal(damage * hero.lifeSteal); }

// The living enemies around a place, at this moment. Flyers only where the skill reaches them.
inline std::vector<BaseEnemy*> EnemiesWithin(const Vec3& centre, float radius, bool alsoFlyers = true) {
    std::vector<BaseEnemy*> found;
    for (Collider* body :
         World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(LayerConstants::ENEMY_ONLY)))
        if (BaseEnemy* enemy = body->Get<BaseEnemy>())
            if (!enemy->isDead && (alsoFlyers || !enemy->IsType(UnitType::FLY))) found.push_back(enemy);
    return found;
}

// The player's living units around a place, heroes and soldiers.
inline std::vector<BaseUnit*> AlliesWithin(const Vec3& centre, float radius) {
    std::vector<BaseUnit*> found;
    for (Collider* body :
         World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(LayerConstants::ALLY_ONLY)))
        if (BaseUnit* unit = body->Get<BaseUnit>(); unit && !unit->isDead) found.push_back(unit);
    return found;
}
