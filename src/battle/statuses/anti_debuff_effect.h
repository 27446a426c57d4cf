#pragma once
#include "battle/units/status_effect.h"

// Its unit accepts nothing but buffs.
class AntiDebuffEffect : public StatusEffect {
public:
    AntiDebuffEffect() { myType = EFFECT_TYPE::EFFECT_BUFF; }
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;
};
