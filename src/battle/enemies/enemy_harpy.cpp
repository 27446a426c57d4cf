#include "base_enemy.h"
#include "base_enemy_skill.h"

// Carries a stone, and uses it in flight.
class EnemyHarpy : public BaseEnemy {
public:
    using BaseEnemy::Init;
    void Init(const LaneRef& wp) override {
        BaseEnemy::Init(wp);
        myAnim->ShowPart("rock");
    }

protected:
    void Walk() override {
        BaseEnemy::Walk();
        if (BaseEnemySkill* skill = IsMoving() && TickLookTimer() ? FindReadySkill() : nullptr) skill->PlaySkill();
    }
};
REGISTER_COMPONENT(EnemyHarpy)
