#pragma once
#include "base_ranged_enemy.h"
#include "ids/bullet_id.h"

// Sends balls of magic after its target.
class EnemyMage : public BaseRangedEnemy {
public:
    BulletId::Value bulletId{};  // the missile's id
    FIELDS(BaseRangedEnemy, bulletId)

protected:
    void Shoot(BaseUnit* unit, float damage) override;
};
