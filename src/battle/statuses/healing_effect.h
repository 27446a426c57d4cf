#pragma once
#include "battle/units/status_effect.h"

// Heals its unit once a second.
class HealingEffect : public StatusEffect {
public:
    HealingEffect() { myType = EFFECT_TYPE::BUFF_HEALING; }
    void SetHealingData(BaseUnit* unit, float healPerSecond, float time);
    bool IsBuff() const override { return true; }

protected:
    void Apply() override { InvokeRepeating<&HealingEffect::Tick>(1, 1); }
    void Revert() override { CancelInvoke<&HealingEffect::Tick>(); }

private:
    void Tick();
    float m_heal = 0;
};
