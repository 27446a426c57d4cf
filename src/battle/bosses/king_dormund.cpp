#include "king_dormund.h"

#include "base/random.h"
#include "battle/enemies/base_enemy_skill.h"

REGISTER_COMPONENT(KingDormund)

void KingDormund::Init(const LaneRef& startLane) {
    onTeleport.Clear();  // handlers from the previous life
    BaseEnemy::Init(startLane);
}

void KingDormund::Teleport() {
    constexpr int kTeleportSkill = 4;
    if (BaseEnemySkill* skill = FindSkill(kTeleportSkill)) skill->PlaySkill();
}

void KingDormund::Strike() {
    static const std::string clips[] = {"attack", "attack1", "attack2"};
    if (target) myAnim->SetTrigger(clips[Random::Range(0, 3)]);
    else CancelCombat();
}
