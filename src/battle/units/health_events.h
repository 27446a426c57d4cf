#pragma once
#include "engine/engine.h"
#include "hit.h"

// Raised when a hit or healing has changed a unit's health. For statistics only.
struct HealthEvents {
    static inline Event<const Hit&> DamageTaken;
    static inline Event<BaseUnit*, float> Healed;  // the unit and the healed amount
};
