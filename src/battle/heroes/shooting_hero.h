#pragma once
#include "base_hero.h"

// A hero who shoots whatever flies to one enemy: an arrow, or a ball that follows it. The missile leaves from his hands
// when the clip says so.
class ShootingHero : public BaseHero {
public:
    int missile = 0;
    Vec2 firePoint{-0.12f, 0.43f};           // as he faces left, from his feet
    float timeFly = 0.4f;                    // of arrows
    int shotEffect = -1, attackEffect = -1;  // where a missile leaves, and on whom a blow lands
    FIELDS(BaseHero, missile, firePoint, timeFly, shotEffect, attackEffect)

    void HeroAttack() override;
    void Attack() override;
    void AttackRange() override;
    Vec3 FirePoint() const;  // in the scene

protected:
    virtual void Shoot(BaseUnit& enemy);
    void HandleOnHit(BaseUnit*) { OnHeroDealDamageAttack.Raise(); }
    LifeRef<BaseUnit> targetRange;  // at whom he aimed when he drew
};
