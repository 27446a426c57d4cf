#pragma once
#include "base_hero.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// A hero who shoots whatever flies to one enemy: an arrow, or a ball that follows it. The missile leaves from his hands
// when the clip says so.
class ShootingHero : public BaseHero {
public:
    BulletId::Value missile{};
    Vec2 firePoint{-0.12f, 0.43f};  // as he faces left, from his feet
    float flightTime = 0.4f;        // of arrows
    EffectId::Value shotEffect = EffectId::NONE,
                    attackEffect = EffectId::NONE;  // where a missile leaves, and on whom a blow lands
    FIELDS(BaseHero, missile, firePoint, flightTime, shotEffect, attackEffect)

    void BeginAttack() override;
    void Attack() override;
    void RangedAttack() override;
    Vec3 FirePoint() const;  // in the scene

protected:
    virtual void Shoot(BaseUnit& enemy);
    void HandleOnHit(BaseUnit*) { onHeroAttackHit.Raise(); }
    PooledRef<BaseUnit> rangedTarget;  // at whom he aimed when he drew
};
