#pragma once
#include "engine/vec.h"

#include <algorithm>
#include <cmath>

class MathUtils {
public:
    // Is it outside of a map of this size, counted from its middle? A size of 0 has no outside.
    static bool IsOutside(const Engine::Vec3& position, float limitWidth, float limitHeight) {
        return limitWidth != 0 && limitHeight != 0 &&
               (std::abs(position.x) > limitWidth || std::abs(position.y) > limitHeight);
    }

    // Damage that passes this part, 0 to 1, of a target's armor: as much more as the armor will take away again.
    static float GetDamageIgnoreArmor(float damage, float armor, float ignorePercent) {
        if (damage <= 0 || armor <= 0) return damage;
        return damage * (armor + 100) / (armor * (1 - ignorePercent) + 100);
    }
    static float GetDamageIgnoreResistance(float damage, float resistance, float ignorePercent) {
        return GetDamageIgnoreArmor(damage, resistance, ignorePercent);
    }
};
