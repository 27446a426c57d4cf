#pragma once
#include "base_hero.h"
#include "battle/units/stack_bar.h"
#include "ids/effect_id.h"

// Rory. Kills fill his gauge. While he is powered up it only runs down, and each of his blows shows.
class Rory : public BaseHero {
public:
    Ref<StackBar> stackBar;
    EffectId::Value attackEffect{};  // while he is powered up
    FIELDS(BaseHero, stackBar, attackEffect)

    bool isPoweredUp = false;
    void SetStack(float stack);
    void IncrementStack(float offset) { stackBar->IncrementStack(offset); }
    void LowerFillAmount(float part);  // never raises it
    void StartPowerUp() { SetPoweredUp(true); }
    void EndPowerUp() { SetPoweredUp(false); }
    bool IsFullStack() const { return stackBar->IsFull(); }
    void HandleOnHeroAttackHit() override;

private:
    void SetPoweredUp(bool isUp);
};
