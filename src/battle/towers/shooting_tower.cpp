#include "shooting_tower.h"

void ShootingTower::OnDisable() {
    BaseTower::OnDisable();
    UpdateManager::Instance().Unregister(*this);
}

void ShootingTower::InitTower(TowerSlot* slot) {
    BaseTower::InitTower(slot);
    isReadyToAttack = true;
    UpdateAttackRange();
    myRange->GetNode().SetActive(false);  // off and on, to detect enemies that are already in range
    myRange->GetNode().SetActive(true);
}

void ShootingTower::OnUnitEnteredRange(BaseUnit* enemy) {
    if (!target) target = enemy;
}

void ShootingTower::OnUnitLeftRange(BaseUnit* enemy) {
    if (!target || target == enemy) target = myRange->FindFirst();
}

void ShootingTower::UpdateManually() {
    if (!IsFreeToAttack() || !isReadyToAttack || !target || target->isDead) return;
    StartAttackInterval();
    BeginAttack();
}

void ShootingTower::UpdateAttackRange() {
    if (myRange) myRange->SetRadius(attackRange);
}
