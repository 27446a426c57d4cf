#include "stun_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(StunEffect)

void StunEffect::Apply() { target->Stun(duration); }

void StunEffect::Revert() {
    if (target && !target->HasSeveralEffects<StunEffect>()) target->RemoveStun();
}
