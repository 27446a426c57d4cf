#include "enemy_king_julius.h"

#include "base/random_utils.h"
#include "base_skill_enemy.h"

REGISTER_COMPONENT(EnemyKingJulius)

void EnemyKingJulius::Init(const WayPointRef& wp) {
    OnTeleport.Clear();  // of his last life
    BaseEnemy::Init(wp);
}

void EnemyKingJulius::Teleport() {
    constexpr int kTeleport = 4;
    if (BaseSkillEnemy* skill = GetSkill(kTeleport)) skill->PlaySkill();
}

void EnemyKingJulius::Strike() {
    static const std::string blows[] = {"attack", "attack1", "attack2"};
    if (target) myAnim->SetTrigger(blows[RandomUtils::Range(0, 3)]);
    else OnCancelCombat();
}
