#pragma once
#include "anti_debuff_effect.h"

// Removes all debuffs and prevents new ones.
class CleanseEffect : public AntiDebuffEffect {
public:
    CleanseEffect() { myType = EFFECT_TYPE::CLEANSE; }

protected:
    void Apply() override;
};
