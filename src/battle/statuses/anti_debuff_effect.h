#pragma once
#include "battle/units/status.h"

// Its unit accepts nothing but buffs.
class AntiDebuffEffect : public Status {
public:
    AntiDebuffEffect() { myType = EFFECT_TYPE::EFFECT_BUFF; }
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(Status& effect) override;
};
