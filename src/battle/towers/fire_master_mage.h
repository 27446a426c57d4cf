#pragma once
#include "ids/effect_id.h"
#include "mage.h"

class FireMasterTemple;

// Lobs balls of fire and casts what his temple has learnt. His clips call when a spell leaves, and when he is ready for
// the next attack.
class FireMasterMage : public Mage {
public:
    int bigFireBall = 114;                          // the bullet
    EffectId::Value silentEffect = EffectId::HUSH;  // the effects: on the silenced,
    int magicCircle = 270;                          // and under him
    float speed = 5;                                // of his plain balls, units a second
    std::string castFireballSound, silentSound;
    FIELDS(Mage, bigFireBall, silentEffect, magicCircle, speed, castFireballSound, silentSound)
    OPERATIONS(Mage, ThrowBigFireBall, Silent, ReadyToAttack)

    void BeginSkill(BaseUnit& enemy, const std::string& trigger);
    void Attack() override;
    void ThrowBigFireBall();
    void Silent();
    void ReadyToAttack();

protected:
    void OnCreate() override;

private:
    Ref<FireMasterTemple> m_temple;
    Vec3 m_lastPlace;  // of his target, should it be gone when the pot leaves
};
