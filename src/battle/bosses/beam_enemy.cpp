#include "battle/enemies/base_ranged_enemy.h"
#include "ids/effect_id.h"

// A ranged enemy that shoots a beam, which hits at once.
class BeamEnemy : public BaseRangedEnemy {
public:
    EffectId::Value beam{}, impact{};
    SoundChoice chargeSound;  // from the start of "attack_range" until the beam
    FIELDS(BaseRangedEnemy, beam, impact, chargeSound)

protected:
    void Strike() override {
        BaseRangedEnemy::Strike();
        if (myAnim->IsPlaying("attack_range")) chargeSound.Play();
    }
    void Shoot(BaseUnit* unit, float damage) override {
        Effect::Show(beam, GetFirePoint()).StretchTo(unit->DrawnEffectPoint());
        Effect::Show(impact, unit->DrawnEffectPoint());
        if (!unit->isDead) LaunchAttack({damage, rangedDamageType, AttackType::RANGED, this, unit});
    }
};
REGISTER_COMPONENT(BeamEnemy)
