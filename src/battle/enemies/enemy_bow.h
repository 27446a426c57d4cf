#pragma once
#include "base_ranged_enemy.h"
#include "ids/bullet_id.h"

// A ranged enemy whose missiles fly in an arc and stick where they land: arrows, knives, axes, coals.
class EnemyBow : public BaseRangedEnemy {
public:
    BulletId::Value bulletId{};
    float flightTime = 0.4f;
    FIELDS(BaseRangedEnemy, bulletId, flightTime)

protected:
    void Shoot(BaseUnit* unit, float damage) override;
};
