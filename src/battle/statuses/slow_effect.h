#pragma once
#include "harm_effect.h"

class SlowEffect : public HarmEffect {
public:
    SlowEffect() { myType = EFFECT_TYPE::SLOW; }
    void SetSlowData(BaseUnit* unit, float percent, float time);  // a negative percentage makes the unit faster

protected:
    float Severity() const override { return m_percent; }
    void Apply() override;
    void Revert() override;

private:
    float m_percent = 0;
};
