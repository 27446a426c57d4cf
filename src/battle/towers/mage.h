#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_unit.h"
#include "ids/bullet_id.h"

// A mage on a tower. The tower chooses the targets, and a clip event releases the magic ball.
class Mage : public BaseUnit {
public:
    BulletId::Value ball = BulletId::MAGE_BALL;
    Vec2 firePoint{-0.26f, 0.36f};  // relative to the mage's position, when facing left
    SoundChoice attackSound;
    FIELDS(BaseUnit, ball, firePoint, attackSound)
    float resistancePenetration = 0;  // fraction of the target's resistance that is ignored
    Delegate<BaseUnit*> onHitTarget;  // called for each ball, with its victim, or null if the target was lost

    void BeginAttack(BaseUnit& enemy);
    void Attack() override;
    float DamageBeforeArmor(const Hit& hit) override;

protected:
    virtual void Shoot(float damage, bool isMarked);  // at `target`; the ball is larger for a marked one
    Vec3 FirePoint() const;
};
