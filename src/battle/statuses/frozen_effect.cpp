#include "frozen_effect.h"

#include "battle/units/base_unit.h"

REGISTER_COMPONENT(FrozenEffect)

void FrozenEffect::Apply() {
    StunEffect::Apply();
    UnitAnimation* anim = target->myAnim;
    if (!anim) return;
    anim->speed = 0;
    if (!target->IsType(UnitType::TOWER)) anim->material = Material::FROZEN;
}

void FrozenEffect::Revert() {
    if (UnitAnimation* anim = target ? target->myAnim.Get() : nullptr;
        anim && !target->HasSeveralEffects<FrozenEffect>()) {
        anim->speed = 1;
        anim->material = target->GetDefaultMaterial();
    }
    StunEffect::Revert();
}
