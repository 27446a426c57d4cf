#pragma once
#include "battle/units/base_unit.h"
#include "ids/bullet_id.h"

// Stands on a tower and casts at whom the tower tells it. The ball leaves the staff when the clip says so.
class Mage : public BaseUnit {
public:
    BulletId::Value ball = BulletId::MAGE_BALL;
    Vec2 firePoint{-0.26f, 0.36f};  // from his feet, as he faces left
    FIELDS(BaseUnit, ball, firePoint)
    float resistancePenetration = 0;  // the part of a target's resistance that does not count
    Delegate<BaseUnit*> onHitTarget;  // told whom his ball has hit, or none

    void BeginAttack(BaseUnit& enemy);
    void Attack() override;
    float DamageBeforeArmour(const Hit& hit) override;

protected:
    virtual void Shoot(float damage, bool isMarked);  // at his target
    Vec3 FirePoint() const;
};
