#pragma once
#include "battle/units/status.h"

// Only healing reaches its unit.
class ImmortalEffect : public Status {
public:
    ImmortalEffect() { myType = EFFECT_TYPE::IMMORTAL; }
    bool IsEffectBuff() const override { return true; }

protected:
    void Apply() override;
    void Undo() override;
};
