#pragma once
#include "battle/units/status.h"

// Takes away all debuffs and lets no new one come.
class CleanseEffect : public Status {
public:
    CleanseEffect() { myType = EFFECT_TYPE::CLEANSE; }
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(Status& effect) override;

protected:
    void Apply() override;
};
