#include "ranged_soldier.h"

#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"

REGISTER_COMPONENT(RangedSoldier)

void RangedSoldier::Init(BarrackTower* barracks, const Vec3& rallyPoint, int index) {
    rangedTarget = nullptr;
    if (shootingRange) shootingRange->SetRadius(maxAttackRange);
    Soldier::Init(barracks, rallyPoint, index);
}

void RangedSoldier::SetDetecting(bool isOn) {
    if (!isOn) rangedTarget = nullptr;  // also on the way to a new post
    Soldier::SetDetecting(isOn);
    if (shootingRange) shootingRange->SetDetecting(isOn);
}

void RangedSoldier::CancelCombat() {
    rangedTarget = nullptr;
    Soldier::CancelCombat();
}

// Melee has priority over shooting.
void RangedSoldier::DetectNewEnemy(MeleeUnit* enemy) {
    const bool isFree = MyState() == AI_STATE::IDLE || MyState() == AI_STATE::ATTACK;
    if (!isFree || target || !canAttack || !enemy || enemy->isDead) return;
    rangedTarget = nullptr;
    StartCombat(*enemy);
}

void RangedSoldier::ExecuteIdleState() {
    Soldier::ExecuteIdleState();
    if (MyState() != AI_STATE::IDLE || !IsFreeToAttack() || !shootingRange) return;
    rangedTarget = shootingRange->FindFirst();
    if (rangedTarget) SetMyState(AI_STATE::ATTACK);
}

void RangedSoldier::ExecuteAttackState() {
    const BaseUnit* enemy = rangedTarget;
    if (target || !enemy) return Soldier::ExecuteAttackState();
    if (MeleeUnit* near = IsFreeToAttack() ? FindEnemyInRange() : nullptr) return DetectNewEnemy(near);
    if (enemy->isDead || !shootingRange->Contains(enemy)) {
        rangedTarget = nullptr;
        return SetMyState(AI_STATE::IDLE);  // not RALLY: the soldier is still at the post
    }
    isInPosition = true;
    AttackIfReady();
}

void RangedSoldier::NormalAttack() {
    const BaseUnit* enemy = rangedTarget;
    if (target || !enemy) return Soldier::NormalAttack();
    DelayAttack(attackInterval);
    Face(enemy->Position());
    SetAnimation("attack_range");
}

void RangedSoldier::RangedAttack() {
    BaseUnit* enemy = rangedTarget;
    if (!enemy) return;
    rangedAttackSounds.Play();
    const Vec3 start = Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y);
    if (Arrow* arrow = BulletSpawner::GetBullet<Arrow>(MissileId(), start))
        arrow->Init(RollRangedDamage(), flightTime, this, enemy, Bind<&RangedSoldier::HandleOnArrowHit>(this), false);
}
