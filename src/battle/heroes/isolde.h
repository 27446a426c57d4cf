#pragma once
#include "shooting_hero.h"

// The heroine Isolde, who always flies. Her blades hit every enemy in their way, and her skills add effects to the
// hits.
class Isolde : public ShootingHero {
public:
    CombatEvent onBladeHit;            // raised before the damage
    CombatEvent onAddDeathMarkEffect;  // for each hit that can add a death mark
    Event<> onThrowBlade;

protected:
    void Shoot(BaseUnit& enemy) override;

private:
    void HandleOnBladeHit(const Hit& hit);
};
