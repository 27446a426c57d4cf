#pragma once
#include "base_hero.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// A hero that shoots at one enemy, with an arrow or a homing ball. A clip event releases the missile.
class ShootingHero : public BaseHero {
public:
    BulletId::Value missile{};
    Vec2 firePoint{-0.12f, 0.43f};  // relative to the hero's position, when facing left
    float flightTime = 0.4f;        // seconds, for arrows
    // Shown where a missile leaves, and on the target of a melee attack.
    EffectId::Value shotEffect = EffectId::NONE, attackEffect = EffectId::NONE;
    FIELDS(BaseHero, missile, firePoint, flightTime, shotEffect, attackEffect)

    void BeginAttack() override;
    void Attack() override;
    void RangedAttack() override;
    Vec3 FirePoint() const;  // in world coordinates

protected:
    virtual void Shoot(BaseUnit& enemy);
    void HandleOnHit(BaseUnit*) { onHeroAttackHit.Raise(); }
    PooledRef<BaseUnit> rangedTarget;  // the target when the attack began
};
