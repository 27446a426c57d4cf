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

void FrozenEffect::StartDuration(float time) {
    StunEffect::StartDuration(time);
    const Effect* ice = m_picture;  // must have broken by the time the unit is free
    if (time > 0 && ice) Invoke<&FrozenEffect::BreakIce>(std::max(ActualDuration(time) - ice->EndLength(), 0.f));
}

void FrozenEffect::BreakIce() {
    if (Effect* ice = m_picture) ice->End();
}

void FrozenEffect::Revert() {
    if (UnitAnimation* anim = target ? target->myAnim.Get() : nullptr;
        anim && !target->HasSeveralEffects<FrozenEffect>()) {
        anim->speed = 1;
        anim->material = target->GetDefaultMaterial();
    }
    StunEffect::Revert();
}
