#pragma once
#include "battle/units/status_effect.h"

// Tints its unit blue. Add a SlowEffect to slow the unit.
class ColdTintEffect : public StatusEffect {
public:
    ColdTintEffect() {
        myType = EFFECT_TYPE::DEBUFF;
        isStackable = true;
    }

protected:
    void Apply() override;
    void Revert() override;
};
