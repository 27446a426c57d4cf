#include "base_enemy_skill.h"

// Holds the numbers of what an enemy does with its ordinary blows or shots. Nobody waits for its cooldown.
class NumbersOnly : public BaseEnemySkill {
public:
    NumbersOnly() { isPassive = true; }
};
REGISTER_COMPONENT(NumbersOnly)
