#include "base_enemy.h"
#include "base_enemy_skill.h"

// Carries a stone, and uses it in flight.
class EnemyHarpy : public BaseEnemy {
public:
    using BaseEnemy::Init;
    void Init(const WayPointRef& wp) override {
        BaseEnemy::Init(wp);
        myAnim->Show("rock");
    }

protected:
    void Walk() override {
        BaseEnemy::Walk();
        if (BaseEnemySkill* skill = IsMove() && LooksAround() ? GetSkillActiveReady() : nullptr) skill->PlaySkill();
    }
};
REGISTER_COMPONENT(EnemyHarpy)
