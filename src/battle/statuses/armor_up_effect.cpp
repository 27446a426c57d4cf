#include "armor_up_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(ArmorUpEffect)

void ArmorUpEffect::SetArmorUpData(BaseUnit* unit, float armor, float resistance, float time) {
    m_armor = armor;
    m_resistance = resistance;
    SetData(unit, time);
}

void ArmorUpEffect::Apply() {
    target->armor.Add(this, m_armor);
    target->resistance.Add(this, m_resistance);
}

void ArmorUpEffect::Revert() {
    if (!target) return;
    target->armor.RemoveModifier(this);
    target->resistance.RemoveModifier(this);
}
