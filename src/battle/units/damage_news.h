#pragma once
#include "engine/engine.h"
#include "hit.h"

// Told of each change of a unit's health by somebody or something: for lists that compare units.
struct DamageNews {
    static inline Event<const Hit&> Taken;
    static inline Event<BaseUnit*, float> Healed;  // by so much
};
