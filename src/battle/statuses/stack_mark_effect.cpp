#include "stack_mark_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(StackMarkEffect)

void StackMarkEffect::SetStackMarkData(int current, int max) {
    m_current = current;
    m_max = max;
}

void StackMarkEffect::AddStack() {
    ++m_current;
    onIncreaseStack.Raise(this);
}

void StackMarkEffect::SetRemainingTime(float time) {
    duration = time;
    StartDuration(time);
}

void StackMarkEffect::SetAlpha(float alpha) {
    if (m_picture) m_picture->opacity = alpha;
}

void StackMarkEffect::PoolReset() {
    StatusEffect::PoolReset();
    onIncreaseStack.Clear();
}
