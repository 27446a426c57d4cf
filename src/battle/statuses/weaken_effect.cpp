#include "weaken_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(WeakenEffect)

void WeakenEffect::SetWeakenData(BaseUnit* unit, float fraction, float time) {
    m_fraction = fraction;
    SetData(unit, time);
}

void WeakenEffect::Apply() {
    for (Stat* damage : target->DamageStats()) damage->Multiply(this, 1 - m_fraction);
}

void WeakenEffect::Revert() {
    if (target)
        for (Stat* damage : target->DamageStats()) damage->RemoveModifier(this);
}
