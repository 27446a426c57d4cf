#pragma once
#include "battle/units/status_effect.h"

// Protects its unit from new debuffs.
class AntiDebuffEffect : public StatusEffect {
public:
    AntiDebuffEffect() { myType = EFFECT_TYPE::EFFECT_BUFF; }
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;
};
