#include "battle/enemies/enemy_mage.h"
#include "battle/units/range.h"
#include "ids/bullet_id.h"
#include "two_forms.h"

// Weeps and sends magic first; once beaten she gets up in wrath, and then only fights hand to hand.
class QueenWillowmere : public TwoForms<EnemyMage> {
public:
    SoundChoice wrathAttackSound, wrathSkillSound, wrathDieSound;  // of the second form
    FIELDS(TwoForms<EnemyMage>, wrathAttackSound, wrathSkillSound, wrathDieSound)

    OPERATIONS(TwoForms<EnemyMage>, SwingRoots)

    void SwingRoots() {  // a moment before they hit
        Effect::Launch(BulletId::INVOKE_METHOD_BULLET, FromFeet({-0.66f, -0.066f})).FaceRight(IsFacingRight());
    }
    using TwoForms<EnemyMage>::Init;
    void Init(const WayPointRef& wp) override {
        if (!IsFirst()) SwapSounds();  // out of the pool
        TwoForms<EnemyMage>::Init(wp);
    }

protected:
    // Nobody has killed her yet.
    void TellKiller(const Hit& hit) override {
        if (!IsFirst()) TwoForms<EnemyMage>::TellKiller(hit);
    }
    void OnRise() override {
        myRange->SetRadius(0);
        myRange->GetNode().SetActive(false);  // even a point sees who is right above it
        SwapSounds();
    }

private:
    void SwapSounds() {
        std::swap(attackSound, wrathAttackSound);
        std::swap(skillSound, wrathSkillSound);
        std::swap(dieSound, wrathDieSound);
    }
};
REGISTER_COMPONENT(QueenWillowmere)
