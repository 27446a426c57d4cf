#pragma once
#include "base_bullet.h"

// A stone that falls straight down. The callback gets the player's units under it and the position, and deals the
// damage.
class HarpyStone : public BaseBullet {
public:
    using LandCallback = Delegate<const std::vector<BaseUnit*>&, const Vec3&>;
    float fallTime = 0.5f;
    FIELDS(BaseBullet, fallTime)
    void Init(float radius, const LandCallback& onLand);

private:
    void Land();
    LandCallback m_onLand;
    float m_radius = 0;
};
