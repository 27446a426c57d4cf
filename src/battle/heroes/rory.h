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
    void SetStack(float stack);
    void IncrementStack(float offset) { stackBar->IncrementStack(offset); }
    void LowerFillAmount(float part);  // ignored if the gauge is lower already
    void StartPowerUp() { SetPoweredUp(true); }
    void EndPowerUp() { SetPoweredUp(false); }
    bool IsFullStack() const { return stackBar->IsFull(); }
    void HandleOnHeroAttackHit() override;

private:
    void SetPoweredUp(bool isUp);
};
