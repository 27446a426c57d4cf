#include "battle_run.h"
#include "profile/base_user.h"
#include "profile/info.h"
#include "profile/money.h"

#include <gtest/gtest.h>

namespace {

struct Battle : testing::Test {
    const std::string folder = testing::TempDir() + "battle_" + std::to_string(getpid()) + "/";
    std::unique_ptr<Settings> settings;
    Battle() { std::filesystem::create_directories(folder), settings = std::make_unique<Settings>(folder); }
    ~Battle() override {
        BaseUser::Forget();
        settings.reset();
        std::filesystem::remove_all(folder);
    }
};

struct Kills : Tracked {
    int count = 0;
    void Count(BaseEnemy*, BaseUnit*) { ++count; }
};

}  // namespace

TEST_F(Battle, WithoutTowersItIsLostAndCostsNothing) {
    BattleRun run(0);
    ASSERT_TRUE(GameController::Instance->IsLoaded());
    EXPECT_EQ(run.Data().CurrentHealth(), run.Data().TotalHealth);
    run.CallWave();
    run.Run(900);
    EXPECT_TRUE(GameController::IsEndGame());
    EXPECT_EQ(run.Data().CurrentHealth(), 0);
    const float gems = Profile<Money>().Gem();
    run.Show(5);
    EXPECT_EQ(Profile<Info>().GetMap(0)->Star, 0);
    EXPECT_GE(Profile<Money>().Gem(), gems);
}

TEST_F(Battle, AVictoryBringsStarsThatAreThereAfterARestart) {
    float gems = 0;
    {
        BattleRun run(0);
        run.Data().SetGold(100000);
        for (size_t slot = 0; slot < 8; ++slot) run.Build(slot, 0, 2);
        run.CallWave();
        run.Run(1200);
        ASSERT_TRUE(GameController::IsEndGame());
        ASSERT_GT(run.Data().CurrentHealth(), 0);
        run.Show(5);
        EXPECT_EQ(Profile<Info>().GetMap(0)->Star, 3);
        EXPECT_EQ(Profile<Money>().Star(), 3);
        gems = Profile<Money>().Gem();
    }
    BaseUser::Forget();
    EXPECT_EQ(Profile<Info>().GetMap(0)->Star, 3);
    EXPECT_EQ(Profile<Money>().Gem(), gems);
}

TEST_F(Battle, EndsInTheSameNumbersAtAnyFrameRate) {
    const auto play = [](float frame) {
        BattleRun run(2, frame);
        Kills kills;
        EventManager::UnitKillAnEnemy.Add<&Kills::Count>(&kills);
        run.Data().SetGold(1000);
        run.Build(1, 0), run.Build(4, 0), run.Build(6, 0, 1);
        run.CallWave();
        run.Run(150);
        return std::tuple(kills.count, run.Data().Gold(), run.Data().CurrentHealth(), run.Data().Gem(),
                          RandomUtils::Range(0, 1000000));
    };
    const auto once = play(1 / 60.0f);
    EXPECT_GT(std::get<0>(once), 0);
    EXPECT_EQ(play(1 / 30.0f), once);
    EXPECT_EQ(play(0.1f), once);
}
