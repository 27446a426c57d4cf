#include "rory.h"

REGISTER_COMPONENT(Rory)

void Rory::SetPoweredUp(bool isUp) {
    isPoweredUp = isUp;
    stackBar->alwaysHasFullColour = isUp;
}

void Rory::AddStack() {
    if (!isPoweredUp) stackBar->AnimateTo(stackBar->Stacks() + 1);
}

void Rory::HandleOnHeroAttackHit() {
    BaseHero::HandleOnHeroAttackHit();
    if (BaseUnit* enemy = target; enemy && isPoweredUp)
        Effect::Show(attackEffect, enemy->DrawnEffectPoint()).SetFacingRight(IsFacingRight());
}
