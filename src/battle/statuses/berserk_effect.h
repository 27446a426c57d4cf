#pragma once
#include "battle/units/status_effect.h"

// Raises damage and attack speed, but lowers armor and resistance.
class BerserkEffect : public StatusEffect {
public:
    BerserkEffect() { myType = EFFECT_TYPE::BUFF; }
    // All numbers but `time` are fractions.
    void SetBerserkData(BaseUnit* unit, float damage, float speed, float armorPenalty, float time);
    bool IsBuff() const override { return true; }

protected:
    void Apply() override;
    void Revert() override;

private:
    float m_damage = 0, m_speed = 0, m_penalty = 0;
};
