#pragma once
#include "battle/units/base_unit.h"

// Protects a boss from debuffs, except those of AffectStatEffect.
class DebuffImmunity : public Component {
    void OnCreate() override { Get<BaseUnit>()->onNewEffectAdded.Add<&DebuffImmunity::HandleOnNewEffectAdded>(this); }
    void HandleOnNewEffectAdded(StatusEffect* effect);
};
