#pragma once
#include "engine/engine.h"

// How a value moves from start to end. IN starts slowly, OUT ends slowly, BACK overshoots a little, ELASTIC swings.
// PUNCH swings around the start value and ends there.
enum class Easing {
    LINEAR,
    IN_SINE,
    OUT_SINE,
    IN_OUT_SINE,
    IN_QUAD,
    OUT_QUAD,
    IN_OUT_QUAD,
    IN_CUBIC,
    OUT_CUBIC,
    IN_OUT_CUBIC,
    IN_BACK,
    OUT_BACK,
    IN_ELASTIC,
    OUT_ELASTIC,
    OUT_BOUNCE,
    PUNCH
};
ENUM_NAMES(Easing, LINEAR, IN_SINE, OUT_SINE, IN_OUT_SINE, IN_QUAD, OUT_QUAD, IN_OUT_QUAD, IN_CUBIC, OUT_CUBIC,
           IN_OUT_CUBIC, IN_BACK, OUT_BACK, IN_ELASTIC, OUT_ELASTIC, OUT_BOUNCE, PUNCH)

// Maps progress in time, from 0 to 1, to progress of the value. Some easings leave that range on the way.
float Ease(Easing easing, float progress);
