#pragma once
#include "engine/engine.h"

class BaseUnit;

// Told of each change of a unit's health by somebody or something: for lists that compare units.
struct DamageNews {
    static inline Event<float, BaseUnit*, BaseUnit*> Taken;  // lost, below 0: won; by whom, if anybody; the unit
};
