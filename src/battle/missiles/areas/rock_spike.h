#pragma once
#include "battle/missiles/base_bullet.h"

// A spike that comes out of the ground and hits all enemies there, including flyers.
class RockSpike : public BaseBullet {
public:
    float damageTime = 0.3f;  // seconds during which it hits
    FIELDS(BaseBullet, damageTime)
    void Init(float damage, BaseUnit* shooter, BaseUnit* target);

protected:
    void OnTouch(BaseUnit& unit) override;
};
