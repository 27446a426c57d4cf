#pragma once
#include "frame/layer_constants.h"
#include "frame/random_utils.h"
#include "sound/sound_manager.h"
#include "units/effects/afflict.h"
#include "units/effects/effect_spawner.h"
#include "units/enemies/base_enemy.h"

// The living enemies around a place, at this moment. Flyers only where the skill reaches them.
inline std::vector<BaseEnemy*> EnemiesWithin(const Vec3& centre, float radius, bool alsoFlyers = true) {
    std::vector<BaseEnemy*> found;
    for (Collider* body : World::Get().physics.Within(centre, radius, Physics::Sees(LayerConstants::ENEMY_ONLY)))
        if (BaseEnemy* enemy = body->Get<BaseEnemy>())
            if (!enemy->isDead && (alsoFlyers || !enemy->IsType(UnitType::FLY))) found.push_back(enemy);
    return found;
}
