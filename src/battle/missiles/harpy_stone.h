#pragma once
#include "base_bullet.h"

// Falls straight down. It hurts nobody itself: whoever let it go hears on whom of the player's side it came down, and
// where.
class HarpyStone : public BaseBullet {
public:
    using LandCallback = Delegate<const std::vector<BaseUnit*>&, const Vec3&>;
    float fallTime = 0.5f;
    FIELDS(BaseBullet, fallTime)
    void Init(float damage, float radius, DamageType type, const LandCallback& onLand);

private:
    void Land();
    LandCallback m_onLand;
    float m_radius = 0;
};
