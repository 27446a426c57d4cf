#include "rope_effect.h"

#include "base/layer_constants.h"
#include "battle/units/base_unit.h"

REGISTER_COMPONENT(RopeEffect)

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
