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

    bool isPowerUp = false;
    void SetStack(float stack);
    void IncrementStack(float offset) { stackBar->IncrementStack(offset); }
    void SetFillAmount(float part);  // never raises it
    void SetIncreasedPower() { SetPower(true); }
    void SetReducedPower() { SetPower(false); }
    bool IsFullStack() const { return stackBar->IsFullStack(); }
    void HandleOnHeroDealDamageAttack() override;

private:
    void SetPower(bool isUp);
};
