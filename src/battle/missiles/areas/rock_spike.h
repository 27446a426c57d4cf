#pragma once
#include "battle/missiles/base_bullet.h"

// A spike that comes out of the ground and hits all enemies there, including flyers.
class RockSpike : public BaseBullet {
public:
    float damageTime = 1;  // seconds during which it hits: until it sinks back
    FIELDS(BaseBullet, damageTime)
    void Init(float damage, BaseUnit* shooter, BaseUnit* target);

protected:
    void OnTouch(BaseUnit& unit) override;
};
