#include "ranged_soldier.h"

#include "base/chance.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"

REGISTER_COMPONENT(RangedSoldier)

void RangedSoldier::Init(BarrackTower* barracks, const Vec3& firstPos, int variation) {
    rangeTarget = nullptr;
    if (detectRanged) detectRanged->SetRadius(maxAttackRange);
    Soldier::Init(barracks, firstPos, variation);
}

void RangedSoldier::ActiveDetectRange(bool isOn) {
    Soldier::ActiveDetectRange(isOn);
    if (detectRanged) detectRanged->SetOpen(isOn);
}

void RangedSoldier::OnCancelCombat() {
    rangeTarget = nullptr;
    Soldier::OnCancelCombat();
}

// Whoever comes close ends the shooting.
void RangedSoldier::DetectNewEnemy(Duelist* enemy) {
    const bool isFree = MyState() == AI_STATE::NONE || MyState() == AI_STATE::ATTACK;
    if (!isFree || target || !canAttack || !enemy || enemy->isDead) return;
    rangeTarget = nullptr;
    GoFight(*enemy);
}

void RangedSoldier::ExecuteNoneState() {
    Soldier::ExecuteNoneState();
    if (MyState() != AI_STATE::NONE || !CheckCanAttack() || !detectRanged) return;
    rangeTarget = detectRanged->First();
    if (rangeTarget) SetMyState(AI_STATE::ATTACK);
}

void RangedSoldier::ExecuteAttackState() {
    const BaseUnit* enemy = rangeTarget;
    if (target || !enemy) return Soldier::ExecuteAttackState();
    if (enemy->isDead || !detectRanged->Holds(enemy)) {
        rangeTarget = nullptr;
        return SetMyState(AI_STATE::NONE);  // he has not left his post
    }
    isClose = true;
    TakeTurn();
}

void RangedSoldier::NormalAttack() {
    const BaseUnit* enemy = rangeTarget;
    if (target || !enemy) return Soldier::NormalAttack();
    HoldAttack(attackSpeed);
    Face(enemy->Position());
    SetAnimation("attack_range");
}

std::string RangedSoldier::ChooseBlow() const { return Chance::GetBool(0.5f) ? "attack" : "attack1"; }

void RangedSoldier::RangedAttack() {
    BaseUnit* enemy = rangeTarget;
    if (!enemy) return;
    rangedAttackSounds.Play();
    const Vec3 start = Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y);
    if (Arrow* arrow = BulletSpawner::GetBullet<Arrow>(Missile(), start))
        arrow->Init(std::max(GetRangedDamageRandom(), 0.f), timeFly, this, enemy,
                    Bind<&RangedSoldier::HandleOnFinish>(this), false);
}
