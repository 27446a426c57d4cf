#include "status.h"

#include "base_unit.h"

REGISTER_COMPONENT(Status)

void Status::SetData(float time, BaseUnit* unit, float scale, bool isFlip) {
    SetTime(time);
    target = unit;
    SetSize(scale);
    SetDirection(isFlip);
}

void Status::Init() {
    BaseUnit* unit = target;
    m_replaced.clear();
    isAcceptable = unit && CheckCanAddAffect(*unit);
    if (isAcceptable) unit->EventNewEffectAdded(*this);
    if (!isAcceptable) return PushEffect();

    unit->myEffects.push_back(this);
    m_isOnUnit = true;
    for (Status* old : m_replaced) old->OnGetRemove();  // no sooner: whoever is stunned anew is not free in between
    GetNode().SetPosition(unit->GetNode().Position());
    const float asked = liveTime;
    ShowPicture();
    liveTime = asked;  // what its unit suffers does not end with a picture
    if (m_picture) m_picture->Follow(unit->GetNode(), unit->HeightRatio());
    Apply();
    ApplyLiveTime(liveTime);
}

bool Status::CheckCanAddAffect(const BaseUnit& unit) const { return !unit.isDead; }

void Status::ApplyLiveTime(float time) {
    if (time <= 0 || !m_isOnUnit) return;
    if (target && target->IsType(UnitType::BOSS) && !IsEffectBuff()) time /= 2;
    Invoke<&Status::Expire>(time);
}

void Status::HandleOnNewEffectAdded(Status& effect) {
    if (!effect.isAcceptable || effect.myType != myType ||
        ((isStackable || effect.isStackable || myType == EFFECT_TYPE::NONE) && effect.id != id))
        return;
    if (priority <= effect.priority) effect.m_replaced.push_back(this);
    else effect.isAcceptable = false;
}

void Status::Expire() {
    if (!std::exchange(m_isOnUnit, false)) return;
    Undo();
    if (BaseUnit* unit = target) {
        std::erase(unit->myEffects, this);
        unit->EventEffectRemoved(*this);
    }
    PushEffect();
}
