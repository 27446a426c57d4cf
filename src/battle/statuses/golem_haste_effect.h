#pragma once
#include "battle/units/status_effect.h"

class UpgradeGolemPurpleData;

// Raises a golem's attack speed for a while, more with each stack.
class GolemHasteEffect : public StatusEffect {
public:
    static void AddStack(BaseUnit& golem, const UpgradeGolemPurpleData& upgrade);
    void SetHasteData(BaseUnit* unit, int stack, float attackSpeedBonus, float time);
    bool IsBuff() const override { return true; }
    int Stack() const { return m_stack; }

protected:
    void Apply() override;
    void Revert() override;

private:
    int m_stack = 0;
    float m_attackSpeedBonus = 0;
};
