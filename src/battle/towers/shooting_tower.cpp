#include "shooting_tower.h"

void ShootingTower::OnDisable() {
    BaseTower::OnDisable();
    UpdateManager::Instance().Unregister(*this);
}

void ShootingTower::InitTower(TowerPointController* point) {
    BaseTower::InitTower(point);
    readyToAttack = true;
    UpdateRanged();
    myRange->GetNode().SetActive(false);  // those who stand there already enter anew
    myRange->GetNode().SetActive(true);
}

void ShootingTower::OnDetectEnemyInRange(BaseUnit* enemy) {
    if (!target) target = enemy;
}

void ShootingTower::OnEnemyGetOutRange(BaseUnit* enemy) {
    if (!target || target == enemy) target = myRange->list.empty() ? nullptr : myRange->list.front().Get();
}

void ShootingTower::UpdateManually() {
    if (!CheckCanAttack() || !readyToAttack || !target || target->isDead) return;
    StartAttackInterval();
    BeginAttack();
}

void ShootingTower::UpdateRanged() {
    if (myRange) myRange->SetRadius(attackRange);
}
