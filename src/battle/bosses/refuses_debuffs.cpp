#include "battle/statuses/affect_stat_effect.h"
#include "battle/units/base_unit.h"

// On a boss whom no stun, poison or fright can touch. Blessings do, and what only changes his numbers.
class RefusesDebuffs : public Component {
    void OnCreate() override { Get<BaseUnit>()->onNewEffectAdded.Add<&RefusesDebuffs::HandleOnNewEffectAdded>(this); }
    void HandleOnNewEffectAdded(Status* effect) {
        if (!effect->IsEffectBuff() && !effect->As<AffectStatEffect>()) effect->isAcceptable = false;
    }
};
REGISTER_COMPONENT(RefusesDebuffs)
