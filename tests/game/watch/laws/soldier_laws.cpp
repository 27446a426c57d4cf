#include "../law.h"
#include "battle/towers/soldiers/ranged_soldier.h"

static bool IsWaiting(const Soldier& soldier) {
    return soldier.IsFreeToAttack() && soldier.MyState() == Soldier::AI_STATE::IDLE && !OpponentOf(soldier);
}

LAW(const Soldier& soldier, "ignores an enemy in reach", 0.6f) {
    return IsWaiting(soldier) ? now.FindEnemyIn(soldier.myRange) : nullptr;
}

LAW(const RangedSoldier& soldier, "does not shoot at an enemy in range", 0.6f) {
    return IsWaiting(soldier) ? now.FindEnemyIn(soldier.shootingRange) : nullptr;
}

LAW(const Soldier& soldier, "does not reach its target", 5) {
    return !soldier.IsStunned() && !soldier.isInPosition ? soldier.target.Get() : nullptr;
}

LAW(const Soldier& soldier, "fights without hitting", 3 * soldier.attackInterval + 3) {
    const bool isInFight = soldier.IsFreeToAttack() && soldier.isInPosition;
    return isInFight && now.sinceHit > 0.2f ? OpponentOf(soldier) : nullptr;
}

LAW(const Soldier& soldier, "keeps a dead target", 1) {
    return soldier.target && soldier.target->isDead ? soldier.target.Get() : nullptr;
}

LAW(const Soldier& soldier, "does not arrive at its post", 12) {
    return soldier.IsFreeToAttack() && soldier.MyState() == Soldier::AI_STATE::RALLY;
}

LAW(const Soldier& soldier, "rests and detects no enemies", 3) {
    const bool isBlind = soldier.myRange && soldier.myRange->GetNode().Layer() != LayerConstants::ENEMY_ONLY;
    return IsWaiting(soldier) && isBlind;
}

LAW(const Soldier& soldier, "cannot be seen by enemies", 8) {
    return soldier.GetNode().Layer() != LayerConstants::ALLY && soldier.canAttack;
}
