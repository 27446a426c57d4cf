#pragma once
#include "battle/units/status_effect.h"

class UpgradeGolemPurpleData;

// Remembers how often a golem has been spurred on. Each time makes it faster for a while.
class GolemHasteEffect : public StatusEffect {
public:
    static void AddStack(BaseUnit& golem, const UpgradeGolemPurpleData& upgrade);  // once more
    void SetHasteData(int stack, float attackSpeedPercent, float time, BaseUnit* unit);
    bool IsBuff() const override { return true; }
    int Stack() const { return m_stack; }

protected:
    void Apply() override;
    void Revert() override;

private:
    int m_stack = 0;
    float m_percent = 0;
};
