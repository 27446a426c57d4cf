#include "base_enemy_skill.h"

// Holds numbers for an enemy's ordinary attacks. It is passive and has no cooldown.
class DataOnlySkill : public BaseEnemySkill {
public:
    DataOnlySkill() { isPassive = true; }
};
REGISTER_COMPONENT(DataOnlySkill)
