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
    MeleeUnit* enemy = Opponent();
    if (!isBlocking || !enemy) return;
    if (!enemy->target) enemy->OnBlocked();  // another blocker has left, and the enemy was about to walk on
    enemy->target = this;
    enemy->canAttack = true;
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

void MeleeUnit::ReleaseBlocker() {
    if (MeleeUnit* blocker = Opponent()) blocker->isBlocking = false;
    target = nullptr;
}

Vec3 MeleeUnit::PositionBeside(const BaseUnit& enemy, float distance) const {
    constexpr float kSpread = 0.1f;  // keeps several helpers apart
    const bool isBehind = IsBlockedByOther(enemy);
    const float offset = enemy.IsFacingRight() != isBehind ? distance : -distance;
    const Vec2 spread = isBehind ? Vec2{Random::Range(-kSpread, kSpread), Random::Range(-kSpread, kSpread)} : Vec2();
    // In water or out of view nobody can stand. Then use the enemy's other side, where a helper stands below the
    // blocker, or a place below or above the enemy.
    const Vec2 otherSide = isBehind ? Vec2{-0.8f, -0.6f} : Vec2{-1, 0};
    const MapController* map = Battle::Current().map;
    const auto positionAt = [&](Vec2 direction) {
        return GroundPosition(enemy.Position() + Vec2{direction.x * offset, direction.y * distance} + spread);
    };
    for (const Vec2 direction : {Vec2{1, 0}, otherSide, Vec2{0.6f, -0.8f}, Vec2{0.6f, 0.8f}, Vec2{-0.6f, 0.8f}})
        if (!map || map->IsWalkable(positionAt(direction))) return positionAt(direction);
    return positionAt({1, 0});
}
