#pragma once
#include "shooting_hero.h"

// Isolde. Always in the air; her blades cut whoever is in their way. What a blade does besides is up to her skills.
class Isolde : public ShootingHero {
public:
    CombatEvent onBladeHit;            // a blade is about to hurt somebody
    CombatEvent onAddDeathMarkEffect;  // this hit leaves a mark
    Event<> onThrowBlade;
    void RaiseAddDeathMark(const Hit& hit);

protected:
    void Shoot(BaseUnit& enemy) override;

private:
    void HandleOnBladeHit(const Hit& hit);
};
