#pragma once
#include "battle/missiles/base_bullet.h"

// Comes out of the ground and hits whoever is there, those who fly, too.
class RockSpike : public BaseBullet {
public:
    float sharpTime = 0.3f;  // then it sinks back
    FIELDS(BaseBullet, sharpTime)
    void Init(float damage, BaseUnit* shooter, BaseUnit* target);

protected:
    void OnTouch(BaseUnit& unit) override;
};
