#pragma once
#include "base_bullet.h"

// A bolt from a position to a unit, which is hit at once.
class LightningBoltBullet : public BaseBullet {
public:
    void Init(float damage, DamageType type, BaseUnit* shooter, BaseUnit* target, const Vec3& start, float lifetime);
};
