#pragma once
#include "base/layer_constants.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/statuses/afflict.h"
#include "ids/effect_id.h"

// Applies the hero's life steal to the damage of a skill.
inline void StealLife(BaseUnit& hero, float damage) { hero.Heal(damage * hero.lifeSteal); }

// Returns the living enemies in the circle.
inline std::vector<BaseEnemy*> EnemiesWithin(const Vec3& centre, float radius, bool alsoFlyers = true) {
    std::vector<BaseEnemy*> found;
    for (Collider* body :
         World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(LayerConstants::ENEMY_ONLY)))
        if (BaseEnemy* enemy = body->Get<BaseEnemy>())
            if (!enemy->isDead && (alsoFlyers || !enemy->IsType(UnitType::FLY))) found.push_back(enemy);
    return found;
}

// Returns the player's living heroes and soldiers in the circle.
inline std::vector<BaseUnit*> AlliesWithin(const Vec3& centre, float radius) {
    std::vector<BaseUnit*> found;
    for (Collider* body :
         World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(LayerConstants::ALLY_ONLY)))
        if (BaseUnit* unit = body->Get<BaseUnit>(); unit && !unit->isDead) found.push_back(unit);
    return found;
}
