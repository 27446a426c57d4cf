#include "battle/units/range.h"
#include "enemy_mage.h"
#include "two_forms.h"

// Weeps and sends magic first; once beaten she gets up in wrath, and then only fights hand to hand.
class EnemyElora : public TwoForms<EnemyMage> {
public:
    EnemySounds wrathAttackSound, wrathSkillSound, wrathDieSound;  // of the second form
    FIELDS(TwoForms<EnemyMage>, wrathAttackSound, wrathSkillSound, wrathDieSound)

    using TwoForms<EnemyMage>::Init;
    void Init(const WayPointRef& wp) override {
        if (!IsFirst()) SwapSounds();  // out of the pool
        TwoForms<EnemyMage>::Init(wp);
    }

protected:
    void OnRise() override {
        if (myRange) myRange->SetRadius(0);
        SwapSounds();
    }

private:
    void SwapSounds() {
        std::swap(AttackSound, wrathAttackSound);
        std::swap(SkillSound, wrathSkillSound);
        std::swap(DieSound, wrathDieSound);
    }
};
REGISTER_COMPONENT(EnemyElora)
