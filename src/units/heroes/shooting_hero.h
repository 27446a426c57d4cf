#pragma once
#include "base_hero.h"

// A hero who shoots whatever flies straight to one enemy. The missile leaves from his hands when the clip says so.
class ShootingHero : public BaseHero {
public:
    int missile = 0;
    Vec2 firePoint{-0.12f, 0.43f};  // as he faces left, from his feet
    float timeFly = 0.4f;
    FIELDS(BaseHero, missile, firePoint, timeFly)

    void HeroAttack() override;
    void AttackRange() override;
    Vec3 FirePoint() const;  // in the scene

protected:
    void HandleOnHit(BaseUnit*) { OnHeroDealDamageAttack.Raise(); }
    LifeRef<BaseUnit> targetRange;  // at whom he aimed when he drew
};
