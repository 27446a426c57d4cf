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
    constexpr float kBreakTime = 0.35f;  // of the ice's end clip, which is over when the unit is free
    StunEffect::StartDuration(time);
    if (time > 0) Invoke<&FrozenEffect::BreakIce>(std::max(ActualDuration(time) - kBreakTime, 0.f));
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
