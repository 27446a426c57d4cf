#pragma once
#include "anti_debuff_effect.h"

// Takes away all debuffs and lets no new one come.
class CleanseEffect : public AntiDebuffEffect {
public:
    CleanseEffect() { myType = EFFECT_TYPE::CLEANSE; }

protected:
    void Apply() override;
};
