#include "immortal_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(ImmortalEffect)

void ImmortalEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (effect.As<ImmortalEffect>() && m_endTime > World::Get().clock.now + effect.duration) effect.isAccepted = false;
    else StatusEffect::HandleOnNewEffectAdded(effect);
}

void ImmortalEffect::Apply() {
    m_endTime = World::Get().clock.now + duration;
    if (duration > 0) target->isImmortal = true;
    else Remove();
}

void ImmortalEffect::Revert() {
    if (target) target->SetImmortal(false);
}
