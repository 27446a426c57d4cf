#include "melee_unit.h"

#include "base/random.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "picture/map_layout.h"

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
    const bool isBehind = IsBlockedByOther(enemy);
    const float offset = enemy.IsFacingRight() != isBehind ? distance : -distance;
    Vec3 position = enemy.Position() + Vec3{offset, 0};
    // if that place is out of view, use the enemy's other side, where a helper stands below the blocker
    const Vec3 otherSide = enemy.Position() + (isBehind ? Vec3{offset * -0.8f, distance * -0.6f} : Vec3{-offset, 0});
    const MapController* map = Battle::Current().map;
    const auto isInView = [map](const Vec3& place) {
        const Vec2 half = map->Layout().size * 0.5f;
        return std::abs(place.x) <= half.x && std::abs(place.y) <= half.y && !map->IsHidden(place);
    };
    if (map && !isInView(position) && isInView(otherSide)) position = otherSide;
    constexpr float kSpread = 0.1f;  // keeps several helpers apart
    if (isBehind) position = position + Vec3{Random::Range(-kSpread, kSpread), Random::Range(-kSpread, kSpread)};
    return {position.x, position.y, position.y / 10};
}
