#include "battle/enemies/enemy_mage.h"
#include "battle/units/detection_range.h"
#include "ids/bullet_id.h"
#include "two_form_enemy.h"

// In her first form the Queen shoots magic. In the second form the Queen only fights hand to hand.
class QueenWillowmere : public TwoFormEnemy<EnemyMage> {
public:
    SoundChoice wrathAttackSound, wrathSkillSound, wrathDieSound;  // for the second form
    FIELDS(TwoFormEnemy<EnemyMage>, wrathAttackSound, wrathSkillSound, wrathDieSound)

    OPERATIONS(TwoFormEnemy<EnemyMage>, SwingRoots)

    void SwingRoots() {  // called shortly before the hit
        Effect::Launch(BulletId::INVOKE_METHOD_BULLET, FigurePoint({-0.66f, -0.066f})).SetFacingRight(IsFacingRight());
    }
    using TwoFormEnemy<EnemyMage>::Init;
    void Init(const LaneRef& startLane) override {
        if (!IsFirstForm()) SwapSounds();  // the pooled boss was last in its second form
        TwoFormEnemy<EnemyMage>::Init(startLane);
    }

protected:
    // The defeat of the first form does not count as a kill of the attacker.
    void NotifyKiller(const Hit& hit) override {
        if (!IsFirstForm()) TwoFormEnemy<EnemyMage>::NotifyKiller(hit);
    }
    void OnRise() override {
        myRange->SetRadius(0);
        myRange->GetNode().SetActive(false);  // a range with radius 0 still detects a unit at its centre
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
