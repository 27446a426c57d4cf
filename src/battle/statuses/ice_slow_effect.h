#pragma once
#include "battle/units/status.h"

// Blue with cold. Whoever casts it slows the unit by a SlowEffect.
class IceSlowEffect : public Status {
public:
    IceSlowEffect() { myType = EFFECT_TYPE::DEBUFF, isStackable = true; }

protected:
    void Apply() override;
    void Undo() override;
};
