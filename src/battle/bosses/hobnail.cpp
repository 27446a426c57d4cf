#include "two_forms.h"

// Rides until his mount has fallen. On foot he hits everybody in reach.
class Hobnail : public TwoForms<BaseEnemy> {
public:
    float reach = 1;
    FIELDS(TwoForms<BaseEnemy>, reach)

    void Attack() override {
        if (IsFirst()) return BaseEnemy::Attack();
        Effect::Show(EffectId::AROUND_DUST, Position()).Fill(reach);
        for (BaseUnit* unit : FoesWithin(reach))
            EventAttack({std::max(GetDamageRandom(), 0.f), damageType, AttackType::MELEE, this, unit});
    }

protected:
    void PlayDieSound() override { dieSound.Play(IsFirst() ? 0 : 1); }
};
REGISTER_COMPONENT(Hobnail)
