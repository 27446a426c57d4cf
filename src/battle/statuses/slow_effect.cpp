#include "slow_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(SlowEffect)

void SlowEffect::SetSlowData(BaseUnit* unit, float percent, float time) {
    m_percent = percent;
    SetData(unit, time);
}

void SlowEffect::Apply() { target->ChangeMoveSpeed(this, std::abs(1 - m_percent / 100)); }

void SlowEffect::Revert() {
    if (target) target->ChangeMoveSpeed(this, 1);
}
