#include "duelist.h"

#include "base/chance.h"
#include "battle/battle.h"
#include "battle/map_controller.h"

void Duelist::Engage(Duelist& enemy) {
    if (!IsHeldByOther(enemy)) return Block(enemy);
    target = &enemy;
    isBlocking = isClose = false;
}

void Duelist::Block(Duelist& enemy) {
    target = &enemy;
    isBlocking = true;
    isClose = false;
    if (enemy.isDead) return OnCancelCombat();
    enemy.target = this;
    enemy.canAttack = false;
    enemy.OnBlocked();
}

void Duelist::TakeOver(const Duelist& other) {
    Duelist* enemy = other.Opponent();
    if (enemy && other.isBlocking) Block(*enemy);
    else if (enemy) Engage(*enemy);
}

void Duelist::ComeClose() {
    isClose = true;
    if (!isBlocking || !target) return;
    target->target = this;
    target->canAttack = true;
}

bool Duelist::IsNeeded() const { return !isBlocking && target && !target->isDead && !target->target; }

void Duelist::LetGo() {
    BaseUnit* enemy = target;
    target = nullptr;
    isClose = false;
    if (std::exchange(isBlocking, false) && enemy && !IsHeldByOther(*enemy)) enemy->OnCancelCombat();
}

void Duelist::BreakFree() {
    BaseUnit* blocker = target;
    if (blocker && !blocker->isDead && blocker->target == this) blocker->OnCancelCombat();
    OnCancelCombat();
}

Vec3 Duelist::PlaceBeside(const BaseUnit& enemy, float distance) const {
    const bool isBehind = IsHeldByOther(enemy);
    const float side = enemy.IsFacingRight() != isBehind ? distance : -distance;
    Vec3 at = enemy.Position() + Vec3{side, 0};
    // where nobody would see him: on the other side, next to whoever stands there
    const Vec3 other = enemy.Position() + (isBehind ? Vec3{side * -0.8f, distance * -0.6f} : Vec3{-side, 0});
    if (const MapController* map = Battle::Now().map; map && map->IsHidden(at) && !map->IsHidden(other)) at = other;
    constexpr float kSpread = 0.1f;  // several would stand in one another
    if (isBehind) at = at + Vec3{Chance::Range(-kSpread, kSpread), Chance::Range(-kSpread, kSpread)};
    return {at.x, at.y, at.y / 10};
}
