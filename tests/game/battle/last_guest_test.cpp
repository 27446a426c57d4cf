#include "battle/battle.h"
#include "battle/enemies/base_enemy.h"
#include "battle_run.h"

#include <gtest/gtest.h>

namespace {
constexpr int kLady = 16;
struct Visit : Tracked {
    bool hasCome = false, hasFallen = false, isWon = false;
    void Come(BaseEnemy* enemy) { hasCome |= enemy->id == kLady; }
    void Fall(BaseEnemy* enemy, BaseUnit*) { hasFallen |= enemy->id == kLady; }
    void End(bool isVictory) { isWon = isVictory && hasFallen; }
};
}  // namespace

TEST(LastGuest, ComesAfterTheLastWaveAndMustFall) {
    const std::string folder = testing::TempDir() + "last_guest_" + std::to_string(getpid()) + "/";
    std::filesystem::create_directories(folder);
    Settings settings(folder);
    {
        BattleRun run(9);
        ASSERT_TRUE(Battle::Now().isLoaded);
        Visit visit;
        BattleNews::NewEnemySpawned.Add<&Visit::Come>(&visit);
        BattleNews::UnitKillAnEnemy.Add<&Visit::Fall>(&visit);
        BattleNews::FinishGame.Add<&Visit::End>(&visit);
        run.Data().purse.SetGold(1000000);
        run.Data().purse.totalHealth = 1000, run.Data().purse.SetCurrentHealth(1000);
        for (size_t slot = 0; slot < Battle::Now().map->Slots().size(); ++slot)
            BattleRun::Build(slot, slot % 2 ? 0 : 2, 3);
        run.CallWave();
        run.Run(2400);
        run.Show(0.2f);
        EXPECT_TRUE(visit.hasCome);
        EXPECT_TRUE(visit.isWon);
    }
    PlayerProfile::Forget();
    std::filesystem::remove_all(folder);
}
