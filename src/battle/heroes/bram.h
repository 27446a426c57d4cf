#pragma once
#include "base_hero.h"

// Bram. Leaps where his first skill sends him; in the air he cannot be stunned.
class Bram : public BaseHero {
public:
    void Jump(const Vec3& place, float seconds);

private:
    void HandleOnLand(const Vec3& place);
    void EndJumpProtection() { EndProtectedCast(); }
};
