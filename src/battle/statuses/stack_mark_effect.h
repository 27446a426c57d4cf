#pragma once
#include "battle/units/status_effect.h"

// Counts the hits of mage towers on its unit.
class StackMarkEffect : public StatusEffect {
public:
    StackMarkEffect() {
        myType = EFFECT_TYPE::MARK;
        isStackable = true;
    }
    void SetStackMarkData(int current, int max);
    void AddStack();
    void SetRemainingTime(float time);
    int Stack() const { return m_current; }
    bool IsMaxStack() const { return m_current >= m_max - 1; }  // the first hit adds the mark and is not counted
    void SetAlpha(float alpha);
    Event<StackMarkEffect*> onIncreaseStack;  // handlers are removed before each new use

protected:
    void PoolReset() override;

private:
    int m_current = 0, m_max = 0;
};
