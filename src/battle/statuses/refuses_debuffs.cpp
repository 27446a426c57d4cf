#include "refuses_debuffs.h"

#include "affect_stat_effect.h"

REGISTER_COMPONENT(RefusesDebuffs)

void RefusesDebuffs::HandleOnNewEffectAdded(Status* effect) {
    if (!effect->IsEffectBuff() && !effect->As<AffectStatEffect>()) effect->isAcceptable = false;
}
