#pragma once
#include "base_ranged_enemy.h"
#include "ids/bullet_id.h"

// Shoots or throws what flies in an arc and sticks where it lands: arrows, knives, axes, coals.
class EnemyBow : public BaseRangedEnemy {
public:
    BulletId::Value bulletId{};  // the missile's id
    float flightTime = 0.4f;
    FIELDS(BaseRangedEnemy, bulletId, flightTime)

protected:
    void Shoot(BaseUnit* unit, float damage) override;
};
