#include "base/random_utils.h"
#include "base_enemy.h"

// The King himself strikes as he likes: with one of three blows.
class EnemyKingJulius : public BaseEnemy {
protected:
    void Strike() override {
        static const std::string blows[] = {"attack", "attack1", "attack2"};
        if (target) myAnim->SetTrigger(blows[RandomUtils::Range(0, 3)]);
        else OnCancelCombat();
    }
};
REGISTER_COMPONENT(EnemyKingJulius)
