#include "features/runes/rune_chests.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "features/runes/free_chest.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "player/runes/rune_news.h"
#include "screens/screen_stack.h"
#include "screens/shop_visit.h"

#include <SDL_timer.h>

class RuneChestsTest : public PlayedScreens {
protected:
    RuneChestsTest() {
        GameClock::Instance().Setup(GameClock::Instance().Now(), true);
        runes.limitNumber = 30;
        money.SetCrystal(1000), money.SetRuneKeyNumber(0);
        free.Take();
    }
    RuneBag& runes = Profile<Accessory>().Runes();
    Money& money = Profile<Money>();
    FreeChest& free = Profile<FreeChest>();
};

TEST_F(RuneChestsTest, ThePlayerPaysAndTakesTheRunes) {
    ScreenStack::Instance().OpenMain(ShopVisit{2});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap RuneShop/OpenTen\nwait ManyRunesScene\nwait ManyRunesScene/Take 6\n"
                   "run 0.3\n"),
              "");
    EXPECT_EQ(money.Crystal(), 800);
    EXPECT_EQ(runes.NumberBagCurrent(), 0) << "not yet taken";
    ASSERT_EQ(RuneChests::Waiting().size(), 11u);
    EXPECT_EQ(RuneChests::Waiting()[0].star, 2);
    ASSERT_EQ(Play("tap ManyRunesScene/Again\nrun 1\nwait ManyRunesScene/Take 6\nrun 0.3\n"), "");
    EXPECT_EQ(money.Crystal(), 600);
    EXPECT_EQ(runes.NumberBagCurrent(), 11);
    ASSERT_EQ(Play("back\ngone ManyRunesScene 5\n"), "");
    EXPECT_EQ(runes.NumberBagCurrent(), 22);
    EXPECT_TRUE(RuneChests::Waiting().empty());
}

TEST_F(RuneChestsTest, NothingIsLostWhenTheGameEndsBefore) {
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    const auto startAgain = [this] { Restart(), PlayerProfile::Instance().RefreshData(); };
    startAgain();
    EXPECT_EQ(Profile<Money>().Crystal(), 980);
    EXPECT_EQ(Profile<Accessory>().Runes().NumberBagCurrent(), 1);
    startAgain();
    EXPECT_EQ(Profile<Accessory>().Runes().NumberBagCurrent(), 1) << "once";
}

TEST_F(RuneChestsTest, KeysComeBeforeCrystals) {
    money.SetRuneKeyNumber(10);
    ASSERT_TRUE(RuneChests::Buy(RuneChests::MANY));
    EXPECT_EQ(money.RuneKeyNumber(), 0);
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystal(), 980);
    money.SetCrystal(19);
    EXPECT_FALSE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystal(), 19);
}

TEST_F(RuneChestsTest, AFullBagCostsNothing) {
    runes.limitNumber = 10;
    money.SetRuneKeyNumber(10);
    EXPECT_FALSE(RuneChests::Buy(RuneChests::MANY));
    EXPECT_TRUE(RuneChests::Buy(RuneChests::ONE));
    runes.limitNumber = 0;
    EXPECT_FALSE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.RuneKeyNumber(), 9);
    EXPECT_EQ(money.Crystal(), 1000);
}

TEST_F(RuneChestsTest, OneIsFreeEveryFourHours) {
    free.EndWait();  // now, so from the next second on
    EXPECT_FALSE(RuneChests::IsFree(RuneChests::ONE));
    const int64_t now = GameClock::Instance().NowInSeconds();
    while (GameClock::Instance().NowInSeconds() == now) SDL_Delay(10);
    ASSERT_TRUE(RuneChests::IsFree(RuneChests::ONE));
    EXPECT_FALSE(RuneChests::IsFree(RuneChests::MANY));
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystal(), 1000);
    EXPECT_NEAR(double(free.SecondsLeft()), 14400, 2);
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    EXPECT_EQ(money.Crystal(), 980);
}

TEST_F(RuneChestsTest, QuestsHearOfThem) {
    struct Ears : Engine::Tracked {
        int runes = 0, chests = 0, golden = 0;
        void Runes(const Runes& list) { runes += int(list.size()); }
        void Chests(int count) { chests += count; }
        void Golden() { ++golden; }
    } ears;
    RuneNews::Summoned.Add<&Ears::Runes>(&ears);
    RuneNews::ChestsOpened.Add<&Ears::Chests>(&ears);
    RuneNews::GoldenChestOpened.Add<&Ears::Golden>(&ears);
    RuneChests::Buy(RuneChests::ONE);
    RuneChests::OpenForVideo(RuneChests::MANY);
    EXPECT_EQ(runes.NumberBagCurrent(), 1);
    RuneChests::DrawAgain(RuneChests::MANY);
    RuneChests::Take();
    EXPECT_EQ(runes.NumberBagCurrent(), 12) << "the second draw takes the place of the first";
    EXPECT_EQ(ears.runes, 23);
    EXPECT_EQ(ears.chests, 21);
    EXPECT_EQ(ears.golden, 2);
}
