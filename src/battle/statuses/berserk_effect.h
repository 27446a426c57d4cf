#pragma once
#include "battle/units/status_effect.h"

// Harder and faster blows, less armor.
class BerserkEffect : public StatusEffect {
public:
    BerserkEffect() { myType = EFFECT_TYPE::BUFF; }
    void SetBerserkData(BaseUnit* unit, float damage, float speed, float armorPenalty, float time);  // fractions
    bool IsBuff() const override { return true; }

protected:
    void Apply() override;
    void Revert() override;

private:
    float m_damage = 0, m_speed = 0, m_penalty = 0;
};
