#include "shooting_tower.h"

void ShootingTower::OnCreate() {
    BaseTower::OnCreate();
    if (!myRange) myRange = GetNode().GetInChildren<Range>();
}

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
    if (!CanReach(*enemy)) return;
    enemyInSight.push_back(enemy);
    if (!target) target = enemy;
}

void ShootingTower::OnEnemyGetOutRange(BaseUnit* enemy) {
    std::erase(enemyInSight, enemy);
    if (!target || target == enemy) target = enemyInSight.empty() ? nullptr : enemyInSight.front().Get();
}

void ShootingTower::UpdateManually() {
    if (!CheckCanAttack() || !readyToAttack || !target || target->isDead) return;
    StartAttackInterval();
    BeginAttack();
}

void ShootingTower::HoldAttack(float seconds) {
    readyToAttack = false;
    Invoke<&ShootingTower::ReadyToAttack>(seconds);
}

void ShootingTower::UpdateRanged() {
    if (myRange) myRange->SetRadius(attackRange);
}
