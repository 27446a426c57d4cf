#include "status_effect.h"

#include "base_unit.h"

REGISTER_COMPONENT(StatusEffect)

void StatusEffect::SetData(BaseUnit* unit, float time, float scale, bool isFacingRight) {
    target = unit;
    SetTime(time);
    SetSize(scale);
    SetFacingRight(isFacingRight);
}

void StatusEffect::Init() {
    BaseUnit* unit = target;
    m_replaced.clear();
    isAccepted = unit && CanBeAddedTo(*unit);
    if (isAccepted) unit->RaiseNewEffectAdded(*this);
    if (!isAccepted) return ReturnToPool();

    unit->myEffects.push_back(this);
    m_isOnUnit = true;
    for (StatusEffect* old : m_replaced) old->Remove();  // last, so that stuns follow without a gap
    GetNode().SetPosition(unit->GetNode().Position());
    ShowPictureOnUnit();
    Apply();
    StartDuration(duration);
}

void StatusEffect::ShowPictureOnUnit() {
    const float requestedDuration = duration;
    ShowPicture();
    duration = requestedDuration;  // an effect may last longer than its picture
    if (m_picture) m_picture->Follow(target->GetNode(), target->HeightRatio());
}

bool StatusEffect::CanBeAddedTo(const BaseUnit& unit) const { return !unit.isDead; }

void StatusEffect::StartDuration(float time) {
    if (time <= 0 || !m_isOnUnit) return;
    if (target && target->IsType(UnitType::BOSS) && !IsBuff()) time /= 2;
    Invoke<&StatusEffect::Expire>(time);
}

void StatusEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    if (!effect.isAccepted || effect.myType != myType ||
        ((isStackable || effect.isStackable || myType == EFFECT_TYPE::NONE) && effect.id != id))
        return;
    if (priority <= effect.priority) effect.m_replaced.push_back(this);
    else effect.isAccepted = false;
}

void StatusEffect::Expire() {
    if (!m_isOnUnit) return;
    m_isOnUnit = false;
    Revert();
    if (BaseUnit* unit = target) {
        std::erase(unit->myEffects, this);
        unit->onEffectRemoved.Raise(unit, this);
    }
    ReturnToPool();
}
