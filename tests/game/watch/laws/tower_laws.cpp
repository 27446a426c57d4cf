#include "../law.h"
#include "battle/towers/mage_dragon.h"
#include "battle/towers/shooting_tower.h"

static bool IsFree(const BaseTower& tower) { return tower.IsBuilt() && !tower.IsStunned(); }

LAW(const ShootingTower& tower, "ignores an enemy in range", 0.6f) {
    const bool isIdle = !tower.target || tower.target->isDead;
    return IsFree(tower) && isIdle ? now.FindEnemyIn(tower.myRange) : nullptr;
}

LAW(const ShootingTower& tower, "shoots without hitting", 3 * tower.attackInterval + 3) {
    const bool isShooting = IsFree(tower) && tower.target && !tower.target->isDead;
    return isShooting && now.sinceHit > 0.2f ? tower.target.Get() : nullptr;
}

LAW(const ShootingTower& tower, "shoots beyond its range", 0.5f) {
    const Collider* body = tower.target && !tower.target->isDead ? tower.target->Get<Collider>() : nullptr;
    if (!body) return false;
    const float distance = body->Distance(tower.myRange->Get<Collider>()->Centre());
    return distance > tower.myRange->Radius() + 0.1f ? tower.target.Get() : nullptr;
}

LAW(const MageDragon& dragon, "ignores an enemy in range", 1.5f) {
    const bool isIdle = !dragon.IsStunned() && (!dragon.target || dragon.target->isDead);
    return isIdle ? now.FindEnemyIn(dragon.myRange) : nullptr;
}

LAW(const MageDragon& dragon, "shoots without hitting", 3 * dragon.attackInterval + 4) {
    return !dragon.IsStunned() && now.sinceHit > 0.2f ? dragon.target.Get() : nullptr;
}
