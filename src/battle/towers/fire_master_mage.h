#pragma once
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "mage.h"

class FireMasterTemple;

// The mage of a FireMasterTemple. Throws balls of fire and casts the temple's skills. Clip events release the spells
// and end the attack cooldown.
class FireMasterMage : public Mage {
public:
    BulletId::Value bigFireBall = BulletId::BIG_POT;
    EffectId::Value silenceEffect = EffectId::HUSH;       // on the silenced enemy
    EffectId::Value magicCircle = EffectId::HUSH_CIRCLE;  // shown below the silenced enemy
    float fireBallSpeed = 5;                              // for normal attacks, in units per second
    std::string castFireballSound, silenceSound;
    FIELDS(Mage, bigFireBall, silenceEffect, magicCircle, fireBallSpeed, castFireballSound, silenceSound)
    OPERATIONS(Mage, ThrowBigFireBall, Silence, EndAttackCooldown)

    void BeginSkill(BaseUnit& enemy, const std::string& trigger);
    void ThrowBigFireBall();
    void Silence();
    void EndAttackCooldown();

protected:
    void Shoot(float damage, bool isMarked) override;
    void OnCreate() override;

private:
    Ref<FireMasterTemple> m_temple;
    Vec3 m_lastTargetPosition;  // where the big fire ball goes if the target is gone
};
