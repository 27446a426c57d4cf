#pragma once
#include "battle/units/status_effect.h"

class ArmorUpEffect : public StatusEffect {
public:
    ArmorUpEffect() {
        myType = EFFECT_TYPE::ARMOR;
        isStackable = true;
    }
    void SetArmorUpData(BaseUnit* unit, float armor, float resistance, float time);
    bool IsBuff() const override { return true; }

protected:
    void Apply() override;
    void Revert() override;

private:
    float m_armor = 0, m_resistance = 0;
};
