#pragma once
#include "base_bullet.h"

// Falls straight down. It hurts nobody itself: whoever let it go hears on whom of the player's side it came down, and
// where.
class HarpyStone : public BaseBullet {
public:
    using Landed = Delegate<const std::vector<BaseUnit*>&, const Vec3&>;
    float fallTime = 0.5f;
    FIELDS(BaseBullet, fallTime)
    void Init(float damage, float damageRange, DamageType type, const Landed& onFlyFinish);

private:
    void Land();
    Landed m_onFlyFinish;
    float m_damageRange = 0;
};
