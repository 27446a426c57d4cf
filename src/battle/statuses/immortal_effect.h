#pragma once
#include "battle/units/status.h"

// Nothing hurts its unit. Of two the one stays that lasts longer.
class ImmortalEffect : public Status {
public:
    ImmortalEffect() { myType = EFFECT_TYPE::IMMORTAL; }
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(Status& effect) override;

protected:
    void Apply() override;
    void Undo() override;

private:
    double m_until = 0;  // by the game's clock
};
