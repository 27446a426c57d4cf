#include "harm_effect.h"

#include "battle/units/base_unit.h"

void HarmEffect::HandleOnNewEffectAdded(Status& effect) {
    const auto* other = effect.As<HarmEffect>();
    const bool areEqual = other && other->myType == myType && other->priority == priority;
    const bool isWorse = areEqual && std::pair(Severity(), EndsAt()) > std::pair(other->Severity(), other->EndsAt());
    if (isWorse && (!isStackable || effect.id == id)) effect.isAcceptable = false;
    else Status::HandleOnNewEffectAdded(effect);
}

float HarmEffect::TimeOnUnit(float time) const {
    return target && target->IsType(UnitType::BOSS) && !IsEffectBuff() ? time / 2 : time;
}

double HarmEffect::EndOf(float time) const {
    return time > 0 ? World::Get().clock.now + TimeOnUnit(time) : std::numeric_limits<double>::infinity();
}

void HarmEffect::ApplyLiveTime(float time) {
    if (!IsOnUnit()) return;
    m_end = EndOf(time);
    if (time > 0) Invoke<&HarmEffect::Expire>(TimeOnUnit(time));
}
