#pragma once
#include "base/types/combat.h"

class UnitSizeConstants {
public:
    static constexpr float kRadius = 0.5f;  // of a unit of any size, in scene units
    // The factor by which the picture of an effect on the unit is enlarged.
    static constexpr float GetEffectSize(UnitSize size) {
        constexpr float sizes[]{1.4f, 2.0f, 2.5f, 3.0f};
        return size >= UnitSize::TINY && size <= UnitSize::BOSS ? sizes[int(size)] : 1.0f;
    }
};
