#pragma once
#include "base_bullet.h"

// A root that comes out of the ground as decoration, in random sizes.
class HarmlessRoot : public BaseBullet {
public:
    void Init(float lifetime, const Vec3& position);
};
