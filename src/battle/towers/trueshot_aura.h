#pragma once
#include "battle/units/base_aura.h"

// An aura that raises the range and critical chance of the towers around.
class TrueshotAura : public BaseAura {
public:
    void Init(float range, int level, int crit, float rangePercent);

protected:
    void ApplyAura(BaseUnit& unit) override;

private:
    int m_critBonus = 0;
    float m_rangePercentBonus = 0;
};

class TrueshotAuraEffect : public AuraEffect {
public:
    int critBonus = 0;
    float rangeMultiplier = 1;

protected:
    void Apply() override { SetBonus(critBonus, rangeMultiplier); }
    void Revert() override { SetBonus(0, 1); }

private:
    void SetBonus(int crit, float multiplier);
};
