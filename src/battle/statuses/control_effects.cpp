#include "base/layer_constants.h"
#include "battle/units/base_unit.h"
#include "cocoon_effect.h"
#include "cold_tint_effect.h"
#include "frozen_effect.h"
#include "ids/effect_id.h"
#include "rope_effect.h"
#include "silence_effect.h"
#include "slow_effect.h"
#include "soul_bind_effect.h"

REGISTER_COMPONENT(StunEffect)
REGISTER_COMPONENT(FrozenEffect)
REGISTER_COMPONENT(ColdTintEffect)
REGISTER_COMPONENT(RopeEffect)
REGISTER_COMPONENT(CocoonEffect)
REGISTER_COMPONENT(SoulBindEffect)
REGISTER_COMPONENT(SilenceEffect)
REGISTER_COMPONENT(SlowEffect)

void StunEffect::Apply() { target->Stun(duration); }

void StunEffect::Revert() {
    if (target && !target->HasSeveralEffects<StunEffect>()) target->RemoveStun();
}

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

constexpr Tint kColdTint{160, 205, 255, 255};  // units that are tinted already, as by rage, keep their colour

void ColdTintEffect::Apply() {
    if (UnitAnimation* anim = target->myAnim; anim && anim->tint == Tint()) anim->tint = kColdTint;
}

void ColdTintEffect::Revert() {
    UnitAnimation* anim = target ? target->myAnim.Get() : nullptr;
    if (anim && anim->tint == kColdTint && !target->HasSeveralEffects<ColdTintEffect>()) anim->tint = {};
}

void RopeEffect::SetData(BaseUnit* unit, float time, BaseUnit* holder) {
    StatusEffect::SetData(unit, time);
    ropeHolder = holder;
}

void RopeEffect::Apply() {
    StunEffect::Apply();
    constexpr float kCheckInterval = 0.2f;
    if (ropeHolder && ropeHolder->GetNode().Layer() == LayerConstants::ENEMY)
        InvokeRepeating<&RopeEffect::EndWithoutHolder>(kCheckInterval, kCheckInterval);
}

void RopeEffect::EndWithoutHolder() {
    const BaseUnit* holder = ropeHolder;
    if (!holder || holder->isDead || holder->IsStunned() || holder->isSilenced) Remove();
}

void RopeEffect::Revert() {
    onEnd.Raise(this);
    StunEffect::Revert();
}

void RopeEffect::PoolReset() {
    StunEffect::PoolReset();
    ropeHolder = nullptr;
    onEnd.Clear();
}

void CocoonEffect::Apply() {
    StunEffect::Apply();
    if (target->myAnim) target->myAnim->opacity = 0;
}

void CocoonEffect::Revert() {
    if (target) {
        if (target->myAnim) target->myAnim->opacity = 1;
        Effect::Show(EffectId::ENEMY_SILK_STUN_END, target->Position(), size);
    }
    StunEffect::Revert();
}

void SoulBindEffect::Init(const Vec3& startPoint, BaseUnit* unit) {
    m_start = startPoint;
    target = unit;
    Init();
}

void SoulBindEffect::Apply() {
    StunEffect::Apply();
    if (m_picture) m_picture->StretchTo(m_start);
}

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

void SlowEffect::SetSlowData(BaseUnit* unit, float percent, float time) {
    m_percent = percent;
    SetData(unit, time);
}

void SlowEffect::Apply() { target->ChangeMoveSpeed(this, std::abs(1 - m_percent / 100)); }

void SlowEffect::Revert() {
    if (target) target->ChangeMoveSpeed(this, 1);
}
