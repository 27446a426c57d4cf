#pragma once
#include "dynamic_effect.h"

// Its unit neither walks nor fights.
class StunEffect : public DynamicEffect {
public:
    StunEffect() { myType = EFFECT_TYPE::STUN; }

protected:
    void Apply() override;
    void Undo() override;
};
