#pragma once
#include "base_hero.h"

// The hero Bram. The player's skill makes Bram jump; he cannot be stunned in the air.
class Bram : public BaseHero {
public:
    void Jump(const Vec3& place, float seconds);

private:
    void HandleOnLand(const Vec3& place);
    void EndJumpProtection() { EndProtectedCast(); }
};
