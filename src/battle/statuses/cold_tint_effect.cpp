#include "cold_tint_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(ColdTintEffect)

constexpr Tint kColdTint{160, 205, 255, 255};  // units that are tinted already, as by rage, keep their colour

void ColdTintEffect::Apply() {
    if (UnitAnimation* anim = target->myAnim; anim && anim->tint == Tint()) anim->tint = kColdTint;
}

void ColdTintEffect::Revert() {
    UnitAnimation* anim = target ? target->myAnim.Get() : nullptr;
    if (anim && anim->tint == kColdTint && !target->HasSeveralEffects<ColdTintEffect>()) anim->tint = {};
}
