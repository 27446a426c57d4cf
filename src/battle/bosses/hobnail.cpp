#include "two_form_enemy.h"

// A mounted boss, who fights on foot when the mount has died. On foot the boss hits all units in reach.
class Hobnail : public TwoFormEnemy<BaseEnemy> {
public:
    float reach = 1;
    FIELDS(TwoFormEnemy<BaseEnemy>, reach)

    void Attack() override {
        if (IsFirstForm()) return BaseEnemy::Attack();
        Effect::Show(EffectId::AROUND_DUST, Position()).FillCircle(reach);
        for (BaseUnit* unit : OpponentsWithin(reach))
            LaunchAttack({std::max(RollDamage(), 0.f), damageType, AttackType::MELEE, this, unit});
    }

protected:
    void PlayDieSound() override { dieSound.Play(IsFirstForm() ? 0 : 1); }
};
REGISTER_COMPONENT(Hobnail)
