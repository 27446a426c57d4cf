#pragma once
#include "battle/units/status.h"

class UpgradeGolemPurpleData;

// Remembers how often a golem has been spurred on. Each time makes it faster for a while.
class SpurEffect : public Status {
public:
    static void SpurOn(BaseUnit& golem, const UpgradeGolemPurpleData& upgrade);  // once more
    void SetSpurData(int stack, float attackSpeedPercent, float time, BaseUnit* unit);
    bool IsEffectBuff() const override { return true; }
    int Stack() const { return m_stack; }

protected:
    void Apply() override;
    void Undo() override;

private:
    int m_stack = 0;
    float m_percent = 0;
};
