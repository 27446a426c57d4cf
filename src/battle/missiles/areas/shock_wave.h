#pragma once
#include "battle/missiles/base_bullet.h"

// A wave around its shooter that hits all enemies on the ground.
class ShockWave : public BaseBullet {
public:
    void Init(float damage, float radius, BaseUnit* shooter);

protected:
    void OnTouch(BaseUnit& unit) override;
};
