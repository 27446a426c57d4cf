#pragma once
#include "dynamic_effect.h"

// Extra time that its unit may claim once.
class ExtendLifeTimeEffect : public DynamicEffect {
public:
    void SetExtraTime(float seconds) { m_extra = seconds; }
    float Use();
    bool IsEffectBuff() const override { return true; }

private:
    float m_extra = 0;
};
