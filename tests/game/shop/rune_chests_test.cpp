#include "features/runes/rune_chests.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "features/runes/free_chest.h"
#include "features/runes/rune_chest_scene.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/runes/rune_events.h"
#include "screens/rewards/reward_texts.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"

#include <SDL_timer.h>

class RuneChestsTest : public PlayedScreens {
protected:
    RuneChestsTest() {
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        runes.capacity = 30;
        money.SetCrystals(1000), money.SetRuneKeys(0);
        free.StartCooldown();
    }
    RuneBag& runes = Profile<HeroEquipment>().Runes();
    Money& money = Profile<Money>();
    FreeChest& free = Profile<FreeChest>();
};

TEST_F(RuneChestsTest, ThePlayerPaysAndTakesTheRunes) {
    ScreenStack::Instance().OpenMain(ShopSceneParams{2});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap RuneShop/OpenTen\nwait ManyRunesScene\nwait ManyRunesScene/Take 6\n"
                   "run 0.3\n"),
              "");
    EXPECT_EQ(money.Crystals(), 800);
    EXPECT_EQ(runes.CountRunes(), 0) << "not yet taken";
    ASSERT_EQ(RuneChests::UnclaimedRunes().size(), 11u);
    EXPECT_EQ(RuneChests::UnclaimedRunes()[0].star, 2);
    ASSERT_EQ(Play("tap ManyRunesScene/Again\nrun 1\nwait ManyRunesScene/Take 6\nrun 0.3\n"), "");
    EXPECT_EQ(money.Crystals(), 600);
    EXPECT_EQ(runes.CountRunes(), 11);
    ASSERT_EQ(Play("back\ngone ManyRunesScene 5\n"), "");
    EXPECT_EQ(runes.CountRunes(), 22);
    EXPECT_TRUE(RuneChests::UnclaimedRunes().empty());
}

TEST_F(RuneChestsTest, ATapTellsWhatARuneDoes) {
    ASSERT_TRUE(RuneChests::Buy(RuneChests::MANY));
    ScreenStack::Instance().PopUp(OpenedChest{RuneChests::MANY, false, [] {}});
    const RuneItem last = RuneChests::UnclaimedRunes().back();
    ASSERT_EQ(Play("wait ManyRunesScene/Take 6\nrun 0.3\ntap Rune_10\nwait RewardDetailsScene\nexpect "
                   "RewardDetailsScene/Title " +
                   RewardTexts::Title(last) + "\n" + closeDetails),
              "");
    EXPECT_EQ(RuneChests::UnclaimedRunes().size(), 11u) << "not yet taken";
    ASSERT_EQ(Play("tap ManyRunesScene/Take\ngone ManyRunesScene 5\n"), "");
    EXPECT_EQ(runes.CountRunes(), 11);
}

TEST_F(RuneChestsTest, RunesAreKeptIfTheGameEndsBeforeTheyAreTaken) {
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    const auto startAgain = [this] { Restart(), PlayerProfile::Instance().RefreshData(); };
    startAgain();
    EXPECT_EQ(Profile<Money>().Crystals(), 980);
    EXPECT_EQ(Profile<HeroEquipment>().Runes().CountRunes(), 1);
    startAgain();
    EXPECT_EQ(Profile<HeroEquipment>().Runes().CountRunes(), 1) << "once";
}

TEST_F(RuneChestsTest, KeysAreUsedBeforeCrystals) {
    money.SetRuneKeys(10);
    ASSERT_TRUE(RuneChests::Buy(RuneChests::MANY));
    EXPECT_EQ(money.RuneKeys(), 0);
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystals(), 980);
    money.SetCrystals(19);
    EXPECT_FALSE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystals(), 19);
}

TEST_F(RuneChestsTest, NothingIsPaidWithAFullBag) {
    runes.capacity = 10;
    money.SetRuneKeys(10);
    EXPECT_FALSE(RuneChests::Buy(RuneChests::MANY));
    EXPECT_TRUE(RuneChests::Buy(RuneChests::ONE));
    runes.capacity = 0;
    EXPECT_FALSE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.RuneKeys(), 9);
    EXPECT_EQ(money.Crystals(), 1000);
}

TEST_F(RuneChestsTest, OneIsFreeEveryFourHours) {
    free.EndCooldown();  // free from the next second on
    EXPECT_FALSE(RuneChests::IsFree(RuneChests::ONE));
    const int64_t now = GameClock::Instance().NowInSeconds();
    while (GameClock::Instance().NowInSeconds() == now) SDL_Delay(10);
    ASSERT_TRUE(RuneChests::IsFree(RuneChests::ONE));
    EXPECT_FALSE(RuneChests::IsFree(RuneChests::MANY));
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystals(), 1000);
    EXPECT_NEAR(double(free.SecondsLeft()), 14400, 2);
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystals(), 980);
}

TEST_F(RuneChestsTest, QuestsCountThem) {
    struct Counter : Engine::Tracked {
        int runes = 0, chests = 0, golden = 0;
        void Runes(const Runes& list) { runes += int(list.size()); }
        void Chests(int count) { chests += count; }
        void Golden() { ++golden; }
    } counter;
    RuneEvents::Summoned.Add<&Counter::Runes>(&counter);
    RuneEvents::ChestsOpened.Add<&Counter::Chests>(&counter);
    RuneEvents::GoldenChestOpened.Add<&Counter::Golden>(&counter);
    RuneChests::Buy(RuneChests::ONE);
    RuneChests::OpenForVideo(RuneChests::MANY);
    EXPECT_EQ(runes.CountRunes(), 1);
    RuneChests::Reroll(RuneChests::MANY);
    RuneChests::TakeRunes();
    EXPECT_EQ(runes.CountRunes(), 12) << "the second draw takes the place of the first";
    EXPECT_EQ(counter.runes, 23);
    EXPECT_EQ(counter.chests, 21);
    EXPECT_EQ(counter.golden, 2);
}
