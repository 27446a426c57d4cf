#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle_run.h"

#include <gtest/gtest.h>

namespace {
constexpr int kLadyId = 16;
struct LadyTracker : Tracked {
    bool hasSpawned = false, isKilled = false, isWon = false;
    void OnSpawned(BaseEnemy* enemy) { hasSpawned |= enemy->id == kLadyId; }
    void OnKilled(BaseEnemy* enemy, BaseUnit*) { isKilled |= enemy->id == kLadyId; }
    void OnFinished(bool isVictory) { isWon = isVictory && isKilled; }
};
}  // namespace

TEST(LadyAshgrin, ComesAfterTheLastWaveAndMustDie) {
    const std::string folder = testing::TempDir() + "last_guest_" + std::to_string(getpid()) + "/";
    std::filesystem::create_directories(folder);
    LocalStorage settings(folder);
    {
        BattleRun run(9);
        ASSERT_TRUE(Battle::Current().isLoaded);
        LadyTracker tracker;
        BattleEvents::NewEnemySpawned.Add<&LadyTracker::OnSpawned>(&tracker);
        BattleEvents::EnemyKilled.Add<&LadyTracker::OnKilled>(&tracker);
        BattleEvents::FinishGame.Add<&LadyTracker::OnFinished>(&tracker);
        run.CurrentBattle().resources.SetGold(1000000);
        run.CurrentBattle().resources.maxLives = 1000, run.CurrentBattle().resources.SetLives(1000);
        for (size_t slot = 0; slot < Battle::Current().map->Slots().size(); ++slot)
            BattleRun::BuildTower(slot, slot % 2 ? 0 : 2, 3);
        run.CallWave();
        run.Run(2400);
        run.RunScreens(0.2f);
        EXPECT_TRUE(tracker.hasSpawned);
        EXPECT_TRUE(tracker.isWon);
    }
    PlayerProfile::Unload();
    std::filesystem::remove_all(folder);
}
