#include "battle/enemies/enemy_mage.h"
#include "battle/units/detection_range.h"
#include "ids/bullet_id.h"
#include "two_form_enemy.h"

// Weeps and sends magic first; once beaten she gets up in wrath, and then only fights hand to hand.
class QueenWillowmere : public TwoFormEnemy<EnemyMage> {
public:
    SoundChoice wrathAttackSound, wrathSkillSound, wrathDieSound;  // of the second form
    FIELDS(TwoFormEnemy<EnemyMage>, wrathAttackSound, wrathSkillSound, wrathDieSound)

    OPERATIONS(TwoFormEnemy<EnemyMage>, SwingRoots)

    void SwingRoots() {  // a moment before they hit
        Effect::Launch(BulletId::INVOKE_METHOD_BULLET, FigurePoint({-0.66f, -0.066f})).SetFacingRight(IsFacingRight());
    }
    using TwoFormEnemy<EnemyMage>::Init;
    void Init(const LaneRef& startLane) override {
        if (!IsFirstForm()) SwapSounds();  // out of the pool
        TwoFormEnemy<EnemyMage>::Init(startLane);
    }

protected:
    // Nobody has killed her yet.
    void NotifyKiller(const Hit& hit) override {
        if (!IsFirstForm()) TwoFormEnemy<EnemyMage>::NotifyKiller(hit);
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
