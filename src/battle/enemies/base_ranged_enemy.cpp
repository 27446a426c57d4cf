#include "base_ranged_enemy.h"

#include "base/chance.h"
#include "base/layer_constants.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/units/range.h"
#include "picture/map_layout.h"

void BaseRangedEnemy::OnCreate() {
    BaseEnemy::OnCreate();
    if (!myRange) LogError(GetNode().name + " shoots, but has no range");
}

void BaseRangedEnemy::Init(const WayPointRef& wp) {
    BaseEnemy::Init(wp);
    m_isOnMap = false;
    m_shots = 0;
    rangeTarget = tempRangeTarget = nullptr;
    if (myRange) {
        myRange->SetRadius(Chance::Range(attackRange - 0.2f, attackRange + 0.2f));
        myRange->GetNode().SetActive(true);  // it may have been switched off under a roof
    }
    SetDetectRange(false);
}

void BaseRangedEnemy::HandleOnGetKilled(const Hit& hit) {
    BaseEnemy::HandleOnGetKilled(hit);
    SetDetectRange(false);
}

void BaseRangedEnemy::SetDetectRange(bool isOn) {
    if (myRange) myRange->SetOpen(isOn, LayerConstants::ALLY_ONLY);
}

// Nobody shoots from where the player cannot see him.
static bool IsSeen(const Vec3& place) {
    constexpr float kEdge = 1.2f;
    const MapController* map = Battle::Now().map;
    const Vec2 half = map ? map->Layout().size * 0.5f : Vec2{1e6f, 1e6f};
    return std::abs(place.x) < half.x - kEdge && std::abs(place.y) < half.y - kEdge;
}

void BaseRangedEnemy::Walk() {
    BaseEnemy::Walk();
    if (!m_isOnMap && currentPoint > 0 && IsMove() && IsSeen(Position())) SetDetectRange(m_isOnMap = true);
}

void BaseRangedEnemy::OnDetectEnemyInRange(BaseUnit* unit) {
    if (rangeTarget || !CheckCanAttack()) return;
    rangeTarget = unit;
    if (IsMove()) Settle("idle");
    aiState = AI_STATE::ATTACK;
}

void BaseRangedEnemy::OnEnemyGetOutRange(BaseUnit* unit) {
    const bool isLost = aiState == AI_STATE::ATTACK && !target && (!rangeTarget || rangeTarget == unit);
    if (!isDead && isLost) FindEnemy();
}

void BaseRangedEnemy::FindEnemy() {
    rangeTarget = myRange->First();
    if (rangeTarget) return;
    m_shots = 0;
    aiState = AI_STATE::MOVE;
    FaceNextPoint();
}

void BaseRangedEnemy::OnBlocked() {
    BaseEnemy::OnBlocked();
    rangeTarget = nullptr;
    SetDetectRange(false);
}

void BaseRangedEnemy::OnCancelCombat() {
    BaseEnemy::OnCancelCombat();
    rangeTarget = nullptr;
    if (!isDead) SetDetectRange(m_isOnMap);
}

void BaseRangedEnemy::Strike() {
    if (target) return myAnim->SetTrigger("attack");
    if (!rangeTarget) FindEnemy();
    if (!rangeTarget) return;
    constexpr int kShotsOfFlyer = 6;
    if (IsType(UnitType::FLY) && m_shots++ >= kShotsOfFlyer) return FlyOn();
    tempRangeTarget = rangeTarget;
    Face(rangeTarget->Position());
    myAnim->SetTrigger("attack_range");
}

void BaseRangedEnemy::FlyOn() {
    constexpr float kUntilNext = 3;
    m_shots = 0;
    aiState = AI_STATE::MOVE;
    rangeTarget = nullptr;
    SetDetectRange(false);
    FaceNextPoint();
    Invoke<&BaseRangedEnemy::LookAgain>(kUntilNext);
}

void BaseRangedEnemy::LookAgain() {
    if (!isDead && !target) SetDetectRange(m_isOnMap);
}

void BaseRangedEnemy::AttackRange() {
    BaseUnit* unit = tempRangeTarget;
    if (!unit) return;
    attackRangeSounds.Play();
    Shoot(unit, std::max(GetRangedDamageRandom(), 0.f));
}
