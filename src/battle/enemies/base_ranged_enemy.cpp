#include "base_ranged_enemy.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/units/detection_range.h"

void BaseRangedEnemy::Init(const LaneRef& startLane) {
    BaseEnemy::Init(startLane);
    m_isOnMap = false;
    m_shots = 0;
    rangedTarget = shotTarget = nullptr;
    if (myRange) {
        myRange->SetRadius(Random::Range(attackRange - 0.2f, attackRange + 0.2f));
        myRange->GetNode().SetActive(true);  // a covered road may have switched it off
    }
    SetDetecting(false);
}

void BaseRangedEnemy::HandleOnGetKilled(const Hit& hit) {
    BaseEnemy::HandleOnGetKilled(hit);
    SetDetecting(false);
}

void BaseRangedEnemy::SetDetecting(bool isOn) {
    if (myRange) myRange->SetDetecting(isOn, LayerConstants::ALLY_ONLY);
}

// Starts to shoot at a fixed distance from the gate, where the player can see the enemy on every map.
void BaseRangedEnemy::Walk() {
    BaseEnemy::Walk();
    constexpr float kDistance = 2.5f;
    if (!IsMoving()) return;
    if (!m_isOnMap && Vec2(Position() - lane->points[0]).Length() >= kDistance) {
        m_isOnMap = true;
        SetDetecting(true);
    }
    // Bosses speak and cast for seconds, and would pass by all who have come meanwhile.
    if (BaseUnit* unit = IsType(UnitType::BOSS) && !isFleeing ? myRange->FindFirst() : nullptr)
        OnUnitEnteredRange(unit);
}

// A unit that comes while the enemy reloads or is stunned does not stop it, but may become its next target. Only bosses
// look again.
void BaseRangedEnemy::OnUnitEnteredRange(BaseUnit* unit) {
    if (rangedTarget || isDead || IsStunned() || !canAttack || !isReadyToAttack) return;
    rangedTarget = unit;
    if (IsMoving()) QueueLoop("idle");
    aiState = AI_STATE::ATTACK;
}

void BaseRangedEnemy::OnUnitLeftRange(BaseUnit* unit) {
    const bool isLost = aiState == AI_STATE::ATTACK && !target && (!rangedTarget || rangedTarget == unit);
    if (!isDead && isLost) RetargetOrWalkOn();
}

void BaseRangedEnemy::RetargetOrWalkOn() {
    rangedTarget = myRange->FindFirst();
    if (rangedTarget) return;
    m_shots = 0;
    aiState = AI_STATE::MOVE;
    FaceNextPoint();
}

void BaseRangedEnemy::OnBlocked() {
    BaseEnemy::OnBlocked();
    rangedTarget = nullptr;
    SetDetecting(false);
}

void BaseRangedEnemy::CancelCombat() {
    BaseEnemy::CancelCombat();
    rangedTarget = nullptr;
    if (!isDead) SetDetecting(m_isOnMap);
}

void BaseRangedEnemy::ReturnToStart() {
    m_isOnMap = false;
    BaseEnemy::ReturnToStart();
}

void BaseRangedEnemy::Strike() {
    if (target) return myAnim->SetTrigger("attack");
    if (!rangedTarget) RetargetOrWalkOn();
    if (!rangedTarget) return;
    constexpr int kMaxShotsOfFlyer = 6;
    if (IsType(UnitType::FLY) && m_shots >= kMaxShotsOfFlyer) return ResumeFlight();
    ++m_shots;
    Aim();
    myAnim->SetTrigger("attack_range");
}

void BaseRangedEnemy::Aim() {
    shotTarget = rangedTarget;
    Face(rangedTarget->Position());
}

void BaseRangedEnemy::ResumeFlight() {
    constexpr float kPause = 3;
    m_shots = 0;
    aiState = AI_STATE::MOVE;
    rangedTarget = nullptr;
    SetDetecting(false);
    FaceNextPoint();
    Invoke<&BaseRangedEnemy::ResumeDetection>(kPause);
}

void BaseRangedEnemy::ResumeDetection() {
    if (!isDead && !target) SetDetecting(m_isOnMap);
}

void BaseRangedEnemy::RangedAttack() {
    if (IsType(UnitType::BOSS) && rangedTarget) Aim();  // again: the first victim may have fallen
    BaseUnit* unit = shotTarget;
    if (!unit) return;
    attackRangeSounds.Play();
    Shoot(unit, RollRangedDamage());
}
