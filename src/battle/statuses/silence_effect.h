#pragma once
#include "harm_effect.h"

// Prevents its unit's skills, and lowers armor and resistance.
class SilenceEffect : public HarmEffect {
public:
    SilenceEffect() { myType = EFFECT_TYPE::SILENT; }
    void SetSilenceData(BaseUnit* unit, float armorReducedPercent, float resistReducedPercent, float time);

protected:
    float Severity() const override { return 1 + m_armorPercent + m_resistPercent; }
    void Apply() override;
    void Revert() override;

private:
    float m_armorPercent = 0, m_resistPercent = 0;
};
