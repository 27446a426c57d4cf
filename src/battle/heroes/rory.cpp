#include "rory.h"

REGISTER_COMPONENT(Rory)

void Rory::SetStack(float stack) { stackBar->SetStack(stack); }

void Rory::SetFillAmount(float part) {
    if (part < stackBar->FillAmount()) stackBar->SetFillAmount(part);
}

void Rory::SetPower(bool isUp) {
    isPowerUp = stackBar->isFullColor = isUp;
    stackBar->SetCanStack(!isUp);
}

void Rory::HandleOnHeroDealDamageAttack() {
    BaseHero::HandleOnHeroDealDamageAttack();
    if (BaseUnit* enemy = target; enemy && isPowerUp)
        Effect::Show(attackEffect, enemy->SeenPoint()).FaceRight(IsFacingRight());
}
