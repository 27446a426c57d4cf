#include "base/layer_constants.h"
#include "battle/units/base_unit.h"
#include "cocoon_effect.h"
#include "frozen_effect.h"
#include "ice_slow_effect.h"
#include "ids/effect_id.h"
#include "rope_effect.h"
#include "silent_effect.h"
#include "slow_effect.h"
#include "soul_bind_effect.h"

REGISTER_COMPONENT(StunEffect)
REGISTER_COMPONENT(FrozenEffect)
REGISTER_COMPONENT(IceSlowEffect)
REGISTER_COMPONENT(RopeEffect)
REGISTER_COMPONENT(CocoonEffect)
REGISTER_COMPONENT(SoulBindEffect)
REGISTER_COMPONENT(SilentEffect)
REGISTER_COMPONENT(SlowEffect)

void StunEffect::Apply() { target->Stun(liveTime); }

void StunEffect::Undo() {
    if (target && !target->HasMoreEffect<StunEffect>()) target->RemoveStun();
}

void FrozenEffect::Apply() {
    StunEffect::Apply();
    UnitAnimation* anim = target->myAnim;
    if (!anim) return;
    anim->speed = 0;
    if (!target->IsType(UnitType::TOWER)) anim->material = Material::FROZEN;
}

void FrozenEffect::Undo() {
    if (UnitAnimation* anim = target ? target->myAnim.Get() : nullptr; anim && !target->HasMoreEffect<FrozenEffect>()) {
        anim->speed = 1;
        anim->material = target->GetDefaultMaterial();
    }
    StunEffect::Undo();
}

constexpr Tint kCold{160, 205, 255, 255};  // whoever has another colour, as from rage, keeps that

void IceSlowEffect::Apply() {
    if (UnitAnimation* anim = target->myAnim; anim && anim->tint == Tint()) anim->tint = kCold;
}

void IceSlowEffect::Undo() {
    UnitAnimation* anim = target ? target->myAnim.Get() : nullptr;
    if (anim && anim->tint == kCold && !target->HasMoreEffect<IceSlowEffect>()) anim->tint = {};
}

void RopeEffect::SetData(float time, BaseUnit* unit, BaseUnit* holder) {
    Status::SetData(time, unit);
    shooter = holder;
}

void RopeEffect::Apply() {
    StunEffect::Apply();
    constexpr float kLook = 0.2f;
    if (shooter && shooter->GetNode().Layer() == LayerConstants::ENEMY)
        InvokeRepeating<&RopeEffect::CheckHolder>(kLook, kLook);
}

void RopeEffect::CheckHolder() {
    const BaseUnit* holder = shooter;
    if (!holder || holder->isDead || holder->IsStun() || holder->isSilent) OnGetRemove();
}

void RopeEffect::Undo() {
    onHide.Raise(this);
    StunEffect::Undo();
}

void RopeEffect::PoolReset() {
    StunEffect::PoolReset();
    shooter = nullptr;
    onHide.Clear();
}

void CocoonEffect::Apply() {
    StunEffect::Apply();
    if (target->myAnim) target->myAnim->opacity = 0;
}

void CocoonEffect::Undo() {
    if (target) {
        if (target->myAnim) target->myAnim->opacity = 1;
        Effect::Show(EffectId::ENEMY_SILK_STUN_END, target->Position(), size);
    }
    StunEffect::Undo();
}

void SoulBindEffect::Init(const Vec3& startPoint, BaseUnit* unit) {
    m_start = startPoint;
    target = unit;
    Init();
}

void SoulBindEffect::Apply() {
    StunEffect::Apply();
    if (m_picture) m_picture->ReachTo(m_start);
}

void SilentEffect::SetSilentData(float armorReducedPercent, float resistReducedPercent, float time, BaseUnit* unit) {
    m_armorPercent = armorReducedPercent;
    m_resistPercent = resistReducedPercent;
    SetData(time, unit);
}

void SilentEffect::Apply() {
    target->isSilent = true;
    target->armor.Multiply(this, 1 - m_armorPercent / 100);
    target->resistance.Multiply(this, 1 - m_resistPercent / 100);
}

void SilentEffect::Undo() {
    if (!target) return;
    target->isSilent = target->HasMoreEffect<SilentEffect>();
    target->armor.End(this);
    target->resistance.End(this);
}

void SlowEffect::SetSlowData(float percent, float time, BaseUnit* unit) {
    m_percent = percent;
    SetData(time, unit);
}

void SlowEffect::Apply() { target->ChangePace(this, std::abs(1 - m_percent / 100)); }

void SlowEffect::Undo() {
    if (target) target->ChangePace(this, 1);
}
