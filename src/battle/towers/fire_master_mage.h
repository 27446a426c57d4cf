#pragma once
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "mage.h"

class FireMasterTemple;

// Lobs balls of fire and casts what his temple has learnt. His clips call when a spell leaves, and when he is ready for
// the next attack.
class FireMasterMage : public Mage {
public:
    BulletId::Value bigFireBall = BulletId::BIG_POT;
    EffectId::Value silenceEffect = EffectId::HUSH;       // on the silenced,
    EffectId::Value magicCircle = EffectId::HUSH_CIRCLE;  // and under him
    float fireBallSpeed = 5;                              // of his plain balls, units a second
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
    Vec3 m_lastTargetPosition;  // of his target, should it be gone when the pot leaves
};
