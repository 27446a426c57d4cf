#pragma once
#include "casting_golem_tower.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// A golem tower that lets a spike rise under the enemy, instead of throwing rocks. Its skills slow the victims of the
// spikes, and slam the ground to damage and weaken all enemies in range. Silence does not prevent the slam.
class MagneticGolemTower : public CastingGolemTower {
public:
    BulletId::Value mySpike = BulletId::COLOSSUS_SPIKE, myShockWave = BulletId::COLOSSUS_SHOCK_WAVE;
    EffectId::Value slamEffect = EffectId::COLOSSUS_BIG_KNOCK, myWeakenEffect = EffectId::COLOSSUS_WEAKER;
    SoundChoice slamSound, attackSound;
    FIELDS(CastingGolemTower, mySpike, myShockWave, slamEffect, myWeakenEffect, slamSound, attackSound)
    OPERATIONS(CastingGolemTower, GroundSlam, ShowSlamEffect)

    void UpdateManually() override;
    void Attack() override;
    void GroundSlam();
    void ShowSlamEffect();
    void HandleOnDealDamage(const Hit& hit) override;

private:
    bool m_isNormalAttack = true;  // false while the latest attack is a ground slam
};
