#pragma once
#include "dynamic_effect.h"

class SlowEffect : public DynamicEffect {
public:
    SlowEffect() { myType = EFFECT_TYPE::SLOW; }
    void SetSlowData(float percent, float time, BaseUnit* unit);  // below 0: faster

protected:
    void Apply() override;
    void Undo() override;

private:
    float m_percent = 0, m_ratio = 1, m_offset = 0;
};
