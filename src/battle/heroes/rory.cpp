#include "rory.h"

REGISTER_COMPONENT(Rory)

void Rory::SetStack(float stack) { stackBar->SetStack(stack); }

void Rory::LowerFillAmount(float part) {
    if (part < stackBar->FillAmount()) stackBar->SetFillAmount(part);
}

void Rory::SetPoweredUp(bool isUp) {
    isPoweredUp = stackBar->isFullColor = isUp;
    stackBar->SetCanStack(!isUp);
}

void Rory::HandleOnHeroAttackHit() {
    BaseHero::HandleOnHeroAttackHit();
    if (BaseUnit* enemy = target; enemy && isPoweredUp)
        Effect::Show(attackEffect, enemy->DrawnEffectPoint()).SetFacingRight(IsFacingRight());
}
