#pragma once
#include "battle/missiles/base_bullet.h"

// A wave along the ground, all around its shooter. Those who fly do not feel it.
class ShockWave : public BaseBullet {
public:
    void Init(float damage, float radius, BaseUnit* shooter);

protected:
    void OnTouch(BaseUnit& unit) override;
};
