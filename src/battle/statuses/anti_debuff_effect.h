#pragma once
#include "dynamic_effect.h"

// Its unit accepts nothing but buffs.
class AntiDebuffEffect : public DynamicEffect {
public:
    AntiDebuffEffect() { myType = EFFECT_TYPE::EFFECT_BUFF; }
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(DynamicEffect& effect) override;
};
