#include "melee_unit.h"

#include "base/random.h"
#include "battle/battle.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"

void MeleeUnit::Engage(MeleeUnit& enemy) {
    if (!IsBlockedByOther(enemy)) return Block(enemy);
    target = &enemy;
    isBlocking = isInPosition = false;
}

void MeleeUnit::Block(MeleeUnit& enemy) {
    target = &enemy;
    isBlocking = true;
    isInPosition = false;
    if (enemy.isDead) return CancelCombat();
    enemy.target = this;
    enemy.canAttack = false;
    enemy.OnBlocked();
}

void MeleeUnit::TakeOverFight(const MeleeUnit& other) {
    MeleeUnit* enemy = other.Opponent();
    if (enemy && other.isBlocking) Block(*enemy);
    else if (enemy) Engage(*enemy);
}

void MeleeUnit::StartMelee() {
    isInPosition = true;
    if (!isBlocking || !target) return;
    target->target = this;
    target->canAttack = true;
}

bool MeleeUnit::IsBlockerNeeded() const { return !isBlocking && target && !target->isDead && !target->target; }

void MeleeUnit::LeaveFight() {
    BaseUnit* enemy = target;
    target = nullptr;
    isInPosition = false;
    const bool wasBlocking = std::exchange(isBlocking, false);
    if (wasBlocking && enemy && !IsBlockedByOther(*enemy)) enemy->CancelCombat();
}

void MeleeUnit::BreakFree() {
    BaseUnit* blocker = target;
    if (blocker && !blocker->isDead && blocker->target == this) blocker->CancelCombat();
    CancelCombat();
}

Vec3 MeleeUnit::PositionBeside(const BaseUnit& enemy, float distance) const {
    constexpr float kSpread = 0.1f;  // keeps several helpers apart
    const bool isBehind = IsBlockedByOther(enemy);
    const float offset = enemy.IsFacingRight() != isBehind ? distance : -distance;
    const Vec2 spread = isBehind ? Vec2{Random::Range(-kSpread, kSpread), Random::Range(-kSpread, kSpread)} : Vec2();
    const Vec2 side = Vec2{offset, 0} + spread;
    // In water or out of view nobody can stand. Then use the enemy's other side, where a helper stands below the
    // blocker, or a place below or above the enemy.
    const Vec2 otherSide = (isBehind ? Vec2{offset * -0.8f, distance * -0.6f} : Vec2{-offset, 0}) + spread;
    const Vec2 below = Vec2{offset * 0.6f, distance * -0.8f} + spread, above = Vec2{offset * 0.6f, distance * 0.8f};
    const MapController* map = Battle::Current().map;
    for (const Vec2 place : {side, otherSide, below, above})
        if (!map || map->IsWalkable(enemy.Position() + place)) return GroundPosition(enemy.Position() + place);
    return GroundPosition(enemy.Position() + side);
}
