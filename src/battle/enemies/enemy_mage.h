#pragma once
#include "base_ranged_enemy.h"

// Sends balls of magic after its target.
class EnemyMage : public BaseRangedEnemy {
public:
    int myMagic = 0;  // the missile's id
    FIELDS(BaseRangedEnemy, myMagic)

protected:
    void Shoot(BaseUnit* unit, float damage) override;
};
