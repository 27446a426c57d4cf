#pragma once
#include "battle/units/base_aura.h"

// Towers around shoot farther, and more often where it hurts.
class TrueshotAura : public BaseAura {
public:
    void Init(BaseUnit* owner, float range, int level, int crit, float rangePercent);

protected:
    void ApplyAura(BaseUnit& unit) override;

private:
    int m_critBonus = 0;
    float m_rangePercentBonus = 0;
};

class TrueshotAuraInstance : public BaseAuraInstance {
public:
    int critBonus = 0;
    float farther = 1;  // so many times

protected:
    void Apply() override { Change(critBonus, farther); }
    void Undo() override { Change(0, 1); }

private:
    void Change(int crits, float reach);
};
