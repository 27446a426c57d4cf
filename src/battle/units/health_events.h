#pragma once
#include "engine/engine.h"
#include "hit.h"

// Told of each change of a unit's health by somebody or something: for lists that compare units.
struct HealthEvents {
    static inline Event<const Hit&> DamageTaken;
    static inline Event<BaseUnit*, float> Healed;  // by so much
};
