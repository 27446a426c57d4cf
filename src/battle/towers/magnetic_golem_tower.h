#pragma once
#include "casting_golem_tower.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Throws nothing: a spike rises where he points. What his spikes hit may become slow; now and then he knocks on the
// ground, and all around who feel it strike weaker. No silence keeps him from that.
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
    bool m_isNormalAttack = true;  // his latest was a spike
};
