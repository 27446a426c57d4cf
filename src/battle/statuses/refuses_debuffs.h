#pragma once
#include "battle/units/base_unit.h"

// On a boss whom no stun, poison or fright can touch. Blessings do, and what only changes his numbers.
class RefusesDebuffs : public Component {
    void OnCreate() override { Get<BaseUnit>()->onNewEffectAdded.Add<&RefusesDebuffs::HandleOnNewEffectAdded>(this); }
    void HandleOnNewEffectAdded(Status* effect);
};
