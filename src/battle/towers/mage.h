#pragma once
#include "tower_shooter.h"

// A mage on a tower. All attacks of a plain mage are single balls of magic.
class Mage : public TowerShooter {
public:
    BulletId::Value ball = BulletId::MAGE_BALL;
    FIELDS(TowerShooter, ball)
    float resistancePenetration = 0;  // fraction of the target's resistance that is ignored
    Delegate<BaseUnit*> onHitTarget;  // called for each ball, with its victim, or null if the target was lost

    void BeginAttack(BaseUnit& enemy);
    void Attack() override;
    float DamageBeforeArmor(const Hit& hit) override;

protected:
    virtual void Shoot(float damage, bool isMarked);  // at `target`; the ball is larger for a marked one
};
