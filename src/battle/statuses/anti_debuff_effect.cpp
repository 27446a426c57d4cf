#include "anti_debuff_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(AntiDebuffEffect)

void AntiDebuffEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (!effect.IsBuff()) effect.isAccepted = false;
    StatusEffect::HandleOnNewEffectAdded(effect);
}
