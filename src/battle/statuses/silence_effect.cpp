#include "silence_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(SilenceEffect)

void SilenceEffect::SetSilenceData(BaseUnit* unit, float armorReducedPercent, float resistReducedPercent, float time) {
    m_armorPercent = armorReducedPercent;
    m_resistPercent = resistReducedPercent;
    SetData(unit, time);
}

void SilenceEffect::Apply() {
    target->isSilenced = true;
    target->armor.Multiply(this, 1 - m_armorPercent / 100);
    target->resistance.Multiply(this, 1 - m_resistPercent / 100);
}

void SilenceEffect::Revert() {
    if (!target) return;
    target->isSilenced = target->HasSeveralEffects<SilenceEffect>();
    target->armor.RemoveModifier(this);
    target->resistance.RemoveModifier(this);
}
