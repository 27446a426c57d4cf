#pragma once
#include "battle/units/status.h"

// Heals once a second.
class HealingEffect : public Status {
public:
    HealingEffect() { myType = EFFECT_TYPE::BUFF_HEALING; }
    void SetHealingData(BaseUnit* unit, float healPerSecond, float time);
    bool IsEffectBuff() const override { return true; }

protected:
    void Apply() override { InvokeRepeating<&HealingEffect::Tick>(1, 1); }
    void Undo() override { CancelInvoke<&HealingEffect::Tick>(); }

private:
    void Tick();
    float m_heal = 0;
};
