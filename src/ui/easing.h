#pragma once
#include "engine/engine.h"

// How a value goes from start to end: IN starts slowly, OUT ends slowly, BACK goes a little too far, ELASTIC swings.
// PUNCH swings round the start and ends there.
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

float Ease(Easing easing, float progress);  // of the way, for this part of the time
