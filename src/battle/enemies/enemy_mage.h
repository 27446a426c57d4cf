#pragma once
#include "base_ranged_enemy.h"
#include "ids/bullet_id.h"

// A ranged enemy that shoots magic balls, which follow their target.
class EnemyMage : public BaseRangedEnemy {
public:
    BulletId::Value bulletId{};
    FIELDS(BaseRangedEnemy, bulletId)

protected:
    void Shoot(BaseUnit* unit, float damage) override;
};
