#include "base_enemy.h"

// A poke of his pole is worth half of what his row says.
class EnemyGoblin : public BaseEnemy {
public:
    void Attack() override {
        if (BaseUnit* victim = target)
            EventAttack({std::max(GetDamageRandom(), 0.f) / 2, damageType, AttackType::MELEE, this, victim});
    }
};
REGISTER_COMPONENT(EnemyGoblin)
