#include "base_skill_enemy.h"

// Holds the numbers of what an enemy does with its ordinary blows or shots.
class NumbersOnly : public BaseSkillEnemy {
public:
    NumbersOnly() { isPassive = true; }
};
REGISTER_COMPONENT(NumbersOnly)
