#pragma once
#include "battle/tap_target.h"
#include "picture/animator.h"

// Chews. When it is tapped, it jumps.
class Sheep : public Component, public TapTarget {
public:
    std::string bleat;
    FIELDS(Component, bleat)
    void HandleTap() override;
};
