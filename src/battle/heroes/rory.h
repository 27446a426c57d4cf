#pragma once
#include "base_hero.h"
#include "battle/units/stack_bar.h"
#include "ids/effect_id.h"

// The hero Rory, whose gauge fills with kills. While Rory is powered up, the gauge only runs down and attacks show an
// effect.
class Rory : public BaseHero {
public:
    Ref<StackBar> stackBar;
    EffectId::Value attackEffect{};  // shown by attacks while powered up
    FIELDS(BaseHero, stackBar, attackEffect)

    bool isPoweredUp = false;
    void SetPoweredUp(bool isUp);
    void AddStack();  // ignored while powered up
    void HandleOnHeroAttackHit() override;
};
