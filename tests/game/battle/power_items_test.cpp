#include "../played_screens.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/meteor.h"
#include "battle_run.h"
#include "design/upgrades/upgrade_tables.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

#include <gtest/gtest.h>

// Uses the bag of power items by taps.
TEST(PowerItems, HaveCountsAndCooldownsAndCanBeBought) {
    LocalStorage settings;
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {1280, 720});
    const auto play = [&](const std::string& script) { return PlayScript(run.program, script); };
    int& stars = Profile<Progress>().GetPowerItem(0)->quantity;
    const int stock = stars;
    ASSERT_GT(stock, 0);
    EXPECT_NE(play("tap Item_0"), "") << "the bag is closed before the first wave";
    run.CallWave();
    EXPECT_EQ(play("run 9\ntap Bag\nrun 0.2\ntap Item_0\nrun 0.2\ntap 220 150\nrun 2"), "");
    EXPECT_EQ(stars, stock - 1);
    play("tap Item_0\nrun 0.2\ntap 220 150\nrun 1");
    EXPECT_EQ(stars, stock - 1) << "the next one is not ready";

    EXPECT_EQ(play("tap Item_3\nrun 0.2\ntap 220 150\nrun 3"), "");
    const BaseHero* guardian = HeroSpawner::FindActiveHero(1);
    ASSERT_TRUE(guardian);
    EXPECT_TRUE(HeroSpawner::GetOtherHeroes(HeroSpawner::FindActiveHero(0)).empty())
        << "the guardian does not count as a hero";
    EXPECT_GT(guardian->health, 0);

    Profile<Progress>().GetPowerItem(1)->quantity = 1;
    Profile<Money>().SetCrystals(100);
    EXPECT_EQ(play("tap Item_1\nrun 0.2\ntap 220 150\nrun 0.5\ntap Item_1/Buy\nrun 0.2"), "");
    EXPECT_EQ(Profile<Progress>().GetPowerItem(1)->quantity, 1);
    EXPECT_LT(Profile<Money>().Crystals(), 100);

    Profile<Progress>().GetPowerItem(4)->quantity = 1;
    Profile<Progress>().UnlockLandMine();
    EXPECT_EQ(play("tap Item_4\nrun 0.2\ntap 220 150\nrun 0.5\ntap Item_4\nrun 0.2"), "")
        << "a tap on the item's picture buys, too";
    EXPECT_EQ(Profile<Progress>().GetPowerItem(4)->quantity, 1);
    PlayerProfile::Unload();
}

// Players close the bag at once to see the road again.
TEST(PowerItems, AllStarsFallEvenIfTheBagIsClosed) {
    LocalStorage settings;
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {1280, 720});
    run.CallWave();
    const auto* data = static_cast<const MeteorItemData*>(Tables::powerItems[0].get());
    EXPECT_EQ(PlayScript(run.program, "run 9\ntap Bag\nrun 0.2\ntap Item_0\nrun 0.2\ntap 220 150\ntap Bag\nrun 1"), "");
    std::vector<Meteor*> stars;
    BulletSpawner::Instance->GetNode().GetAll(stars);
    EXPECT_EQ(int(stars.size()), data->meteorCount);
    PlayerProfile::Unload();
}

// The cup limits how often items may be used.
TEST(PowerItems, BagClosesAfterTheLastAllowedUse) {
    LocalStorage settings;
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {1280, 720}, [](BattleSetup& setup) { setup.maxItemUses = 1; });
    run.CallWave();
    EXPECT_EQ(PlayScript(run.program, "run 9\ntap Bag\nrun 0.2\ntap Item_0\nrun 0.2\ntap 220 150\nrun 1"), "");
    EXPECT_NE(PlayScript(run.program, "tap Item_1"), "") << "no item may be used any more";
    EXPECT_NE(PlayScript(run.program, "tap Bag\nrun 0.2\ntap Item_1"), "");
    PlayerProfile::Unload();
}
