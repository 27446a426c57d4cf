#pragma once
#include "dynamic_effect.h"

// No spells, and less to protect its unit.
class SilentEffect : public DynamicEffect {
public:
    SilentEffect() { myType = EFFECT_TYPE::SILENT; }
    void SetSilentData(float armorReducedPercent, float resistReducedPercent, float time, BaseUnit* unit);

protected:
    void Apply() override;
    void Undo() override;

private:
    float m_armorPercent = 0, m_resistPercent = 0;
    float m_armorReduced = 0, m_resistReduced = 0;
};
