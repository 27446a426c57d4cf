#include "debuff_immunity.h"

#include "affect_stat_effect.h"

REGISTER_COMPONENT(DebuffImmunity)

void DebuffImmunity::HandleOnNewEffectAdded(StatusEffect* effect) {
    if (!effect->IsBuff() && !effect->As<AffectStatEffect>()) effect->isAccepted = false;
}
