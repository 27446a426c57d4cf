#pragma once
#include "dynamic_effect.h"

// Takes away all debuffs and lets no new one come.
class CleanseEffect : public DynamicEffect {
public:
    CleanseEffect() { myType = EFFECT_TYPE::CLEANSE; }
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(DynamicEffect& effect) override;

protected:
    void Apply() override;
};
