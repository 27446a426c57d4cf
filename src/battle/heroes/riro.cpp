#include "riro.h"

#include "battle/statuses/effect_spawner.h"

REGISTER_COMPONENT(Riro)

void Riro::SetStack(float stack) { stackBar->SetStack(stack); }

void Riro::SetFillAmount(float part) {
    if (part < stackBar->FillAmount()) stackBar->SetFillAmount(part);
}

void Riro::SetPower(bool isUp) {
    isPowerUp = stackBar->isFullColor = isUp;
    stackBar->SetCanStack(!isUp);
    OnPowerUp.Raise(isUp);
}

void Riro::HandleOnHeroDealDamageAttack() {
    BaseHero::HandleOnHeroDealDamageAttack();
    if (BaseUnit* enemy = target; enemy && isPowerUp)
        Effect::Show(attackEffect, enemy->EffectPoint()).FaceRight(IsFacingRight());
}
