#include "base_enemy.h"
#include "base_enemy_skill.h"

// Carries a stone, and uses its skills in flight.
class EnemyHarpy : public BaseEnemy {
public:
    using BaseEnemy::Init;
    void Init(const LaneRef& startLane) override {
        BaseEnemy::Init(startLane);
        myAnim->ShowPart("rock");
    }

protected:
    void Walk() override {
        BaseEnemy::Walk();
        if (!IsMoving() || !TickSkillTimer()) return;
        if (BaseEnemySkill* skill = FindReadySkill()) skill->PlaySkill();
    }
};
REGISTER_COMPONENT(EnemyHarpy)
