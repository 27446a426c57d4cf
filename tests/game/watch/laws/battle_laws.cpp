#include "../law.h"
#include "battle/battle.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/wave_controller.h"

#include <ranges>

// Rules for the course of a battle: its waves, its counts and its end.

// Between the first wave and the end.
static bool IsOn(const Battle& battle) {
    return battle.waveController && battle.plan.StartedWaves() > 0 && !battle.IsDecided();
}
static auto Targets(const Observation& now) {  // without the throne
    return now.enemies | std::views::filter([](const BaseEnemy* one) { return one->CanBeTargeted(); });
}
static int CountEnemies(const Observation& now) { return int(std::ranges::distance(Targets(now))); }

LAW(const Battle& battle, "counts fewer enemies than there are", 0.3f) {
    return !battle.IsDecided() && battle.activeEnemyCount < CountEnemies(now);
}

LAW(const Battle& battle, "counts more enemies than there are", 0.3f) {
    const int surplus = battle.activeEnemyCount - CountEnemies(now);
    if (!IsOn(battle) || surplus <= 0) return false;
    // Some bosses get up again, and count until their last death.
    std::vector<BaseEnemy*> all;
    EnemySpawner::Instance->GetNode().GetAll(all);
    return surplus > std::ranges::count_if(all, [](const BaseEnemy* one) {
               return one->IsActive() && one->isDead && one->IsType(UnitType::BOSS);
           });
}

LAW(const Battle& battle, "is won and does not end", 0.3f) {
    return IsOn(battle) && battle.hasSpawnedAll && CountEnemies(now) == 0 && battle.activeEnemyCount < 1;
}

LAW(const Battle& battle, "goes on without a life", 0) { return IsOn(battle) && battle.resources.Lives() < 1; }

LAW(const Battle& battle, "does not start the wave that it has announced", 0.3f) {
    return IsOn(battle) && battle.waveController->CanCall() && battle.waveController->remainingSeconds < 0;
}

LAW(const Battle& battle, "offers a wave that it does not have", 0.3f) {
    return IsOn(battle) && battle.waveController->CanCall() && !battle.plan.FindNextWave();
}

// The enemies of a wave come up to 8.5 seconds apart.
LAW(const Battle& battle, "has neither enemies nor a wave to call", 9) {
    return IsOn(battle) && now.enemies.empty() && !battle.waveController->CanCall();
}

// A boss may lose the target of a shot, and attacks every two seconds.
LAW(const Battle& battle, "stands still", 5) {
    const auto isBusy = [](const BaseEnemy* one) {
        const bool isAwaitingBlocker = one->target && !one->canAttack;  // which has a law of its own
        return one->IsMoving() || one->IsCasting() || isAwaitingBlocker;
    };
    return IsOn(battle) && CountEnemies(now) > 0 && std::ranges::none_of(Targets(now), isBusy) && now.sinceHit > 0.2f;
}
