#pragma once
#include "battle/missiles/base_bullet.h"

// Comes out of the ground and hits whoever is there, those who fly, too.
class RockSpike : public BaseBullet {
public:
    float damageTime = 0.3f;  // then it sinks back
    FIELDS(BaseBullet, damageTime)
    void Init(float damage, BaseUnit* shooter, BaseUnit* target);

protected:
    void OnTouch(BaseUnit& unit) override;
};
