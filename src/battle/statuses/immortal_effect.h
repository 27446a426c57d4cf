#pragma once
#include "battle/units/status_effect.h"

// Makes its unit immortal. Of two such effects the one that ends later stays.
class ImmortalEffect : public StatusEffect {
public:
    ImmortalEffect() { myType = EFFECT_TYPE::IMMORTAL; }
    bool IsBuff() const override { return true; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override;
    void Revert() override;

private:
    double m_endTime = 0;  // game time
};
