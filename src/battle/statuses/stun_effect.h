#pragma once
#include "harm_effect.h"

// Keeps its unit from moving and fighting.
class StunEffect : public HarmEffect {
public:
    StunEffect() { myType = EFFECT_TYPE::STUN; }

protected:
    void Apply() override;
    void Revert() override;
};
