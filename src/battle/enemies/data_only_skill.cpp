#include "base_enemy_skill.h"

// Holds the numbers of what an enemy does with its ordinary blows or shots. Nobody waits for its cooldown.
class DataOnlySkill : public BaseEnemySkill {
public:
    DataOnlySkill() { isPassive = true; }
};
REGISTER_COMPONENT(DataOnlySkill)
