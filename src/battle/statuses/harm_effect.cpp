#include "harm_effect.h"

#include "battle/units/base_unit.h"

void HarmEffect::HandleOnNewEffectAdded(StatusEffect& effect) {
    const auto* other = effect.As<HarmEffect>();
    const bool areEqual = other && other->myType == myType && other->priority == priority;
    const bool isWorse = areEqual && std::pair(Severity(), EndTime()) > std::pair(other->Severity(), other->EndTime());
    if (isWorse && (!isStackable || effect.id == id)) effect.isAccepted = false;
    else StatusEffect::HandleOnNewEffectAdded(effect);
}

float HarmEffect::ActualDuration(float time) const {
    return target && target->IsType(UnitType::BOSS) && !IsBuff() ? time / 2 : time;
}

double HarmEffect::EndTimeAfter(float time) const {
    return time > 0 ? World::Get().clock.now + ActualDuration(time) : std::numeric_limits<double>::infinity();
}

void HarmEffect::StartDuration(float time) {
    if (!IsOnUnit()) return;
    m_endTime = EndTimeAfter(time);
    if (time > 0) Invoke<&HarmEffect::Expire>(ActualDuration(time));
}
