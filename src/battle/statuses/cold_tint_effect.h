#pragma once
#include "battle/units/status_effect.h"

// Blue with cold. Whoever casts it slows the unit by a SlowEffect.
class ColdTintEffect : public StatusEffect {
public:
    ColdTintEffect() { myType = EFFECT_TYPE::DEBUFF, isStackable = true; }

protected:
    void Apply() override;
    void Revert() override;
};
