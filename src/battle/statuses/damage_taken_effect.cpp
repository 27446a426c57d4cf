#include "damage_taken_effect.h"

REGISTER_COMPONENT(DamageTakenEffect)

void DamageTakenEffect::SetDamageTakenChange(BaseUnit* unit, float change, float time, DamageChangeType type) {
    m_change = change;
    m_type = type;
    myType = change > 0 ? EFFECT_TYPE::DEBUFF : EFFECT_TYPE::BUFF;
    isStackable = true;
    SetData(unit, time);
}

void DamageTakenEffect::Apply() { target->ChangeDamageTaken(this, m_change, m_type); }
void DamageTakenEffect::Revert() {
    if (target) target->ChangeDamageTaken(this, 0, m_type);
}
