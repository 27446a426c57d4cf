#include "two_form_enemy.h"

// A mounted boss, who fights on foot when the mount has died. On foot the boss hits all units in reach.
class Hobnail : public TwoFormEnemy<BaseEnemy> {
public:
    float reach = 1;
    EffectId::Value circle{};  // fills the reach
    FIELDS(TwoFormEnemy<BaseEnemy>, reach, circle)

    void Attack() override {
        if (IsFirstForm()) return BaseEnemy::Attack();
        Effect::Show(circle, Position()).FillCircle(reach);
        for (BaseUnit* unit : OpponentsWithin(reach))
            LaunchAttack({RollDamage(), damageType, AttackType::MELEE, this, unit});
    }

protected:
    void PlayAttackSound() override { attackSound.Play(IsFirstForm() ? 0 : 1); }
    void PlayDieSound() override { dieSound.Play(IsFirstForm() ? 0 : 1); }
};
REGISTER_COMPONENT(Hobnail)
