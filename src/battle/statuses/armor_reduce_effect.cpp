#include "armor_reduce_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(ArmorReduceEffect)

void ArmorReduceEffect::SetArmorReduceData(BaseUnit* unit, float armorReduce, int maxStack, float time) {
    SetData(unit, time);
    m_armorReduce = armorReduce;
    m_maxStack = maxStack;
}

void ArmorReduceEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (!effect.isAccepted || effect.id != id) return;
    effect.isAccepted = false;
    if (m_stack < m_maxStack) AddStack();
}

void ArmorReduceEffect::Apply() {
    m_stack = 0;
    AddStack();
}

void ArmorReduceEffect::AddStack() {
    ++m_stack;
    target->armor.Add(this, -m_armorReduce * float(m_stack));
    target->resistance.Add(this, -m_armorReduce * float(m_stack));
}

void ArmorReduceEffect::Revert() {
    if (!target) return;
    target->armor.RemoveModifier(this);
    target->resistance.RemoveModifier(this);
}
