#include "king_dormund.h"

#include "base/random.h"
#include "battle/enemies/base_enemy_skill.h"

REGISTER_COMPONENT(KingDormund)

void KingDormund::Init(const LaneRef& wp) {
    onTeleport.Clear();  // of his last life
    BaseEnemy::Init(wp);
}

void KingDormund::Teleport() {
    constexpr int kTeleport = 4;
    if (BaseEnemySkill* skill = FindSkill(kTeleport)) skill->PlaySkill();
}

void KingDormund::Strike() {
    static const std::string blows[] = {"attack", "attack1", "attack2"};
    if (target) myAnim->SetTrigger(blows[Random::Range(0, 3)]);
    else OnCancelCombat();
}
