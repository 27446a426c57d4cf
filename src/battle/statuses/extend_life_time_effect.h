#pragma once
#include "battle/units/status.h"

// Extra time that its unit may claim once.
class ExtendLifeTimeEffect : public Status {
public:
    void SetExtraTime(float seconds) { m_extra = seconds; }
    float Use();
    bool IsEffectBuff() const override { return true; }

private:
    float m_extra = 0;
};
