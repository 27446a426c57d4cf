#pragma once
#include "battle/units/status_effect.h"

// Nothing hurts its unit. Of two the one stays that lasts longer.
class ImmortalEffect : public StatusEffect {
public:
    ImmortalEffect() { myType = EFFECT_TYPE::IMMORTAL; }
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override;
    void Revert() override;

private:
    double m_endTime = 0;  // by the game's clock
};
