#pragma once
#include "harm_effect.h"

// Its unit neither walks nor fights.
class StunEffect : public HarmEffect {
public:
    StunEffect() { myType = EFFECT_TYPE::STUN; }

protected:
    void Apply() override;
    void Revert() override;
};
