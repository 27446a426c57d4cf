#pragma once
#include "base_ranged_enemy.h"
#include "ids/bullet_id.h"

// Shoots or throws what flies in an arc and sticks where it lands: arrows, knives, axes, coals.
class EnemyBow : public BaseRangedEnemy {
public:
    BulletId::Value myArrow{};  // the missile's id
    float flightTime = 0.4f;
    FIELDS(BaseRangedEnemy, myArrow, flightTime)

protected:
    void Shoot(BaseUnit* unit, float damage) override;
};
