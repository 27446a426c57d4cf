#pragma once
#include "battle/units/base_unit.h"

// On a boss whom no stun or poison can touch. Blessings do, and AffectStatEffects.
class DebuffImmunity : public Component {
    void OnCreate() override { Get<BaseUnit>()->onNewEffectAdded.Add<&DebuffImmunity::HandleOnNewEffectAdded>(this); }
    void HandleOnNewEffectAdded(StatusEffect* effect);
};
