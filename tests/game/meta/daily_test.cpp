#include "../played_screens.h"
#include "../videos/instant_videos.h"
#include "base/badges.h"
#include "base/game_clock.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/game_tables.h"
#include "design/goods/gift_list_data.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/money.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

class DailyScreens : public PlayedScreens {
protected:
    DailyScreens() { GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true); }
    DailyState& daily = Profile<DailyState>();
    Money& money = Profile<Money>();
};

TEST_F(DailyScreens, GiveOneGiftADayAlongTheRow) {
    const float before = money.Gems();
    ScreenStack::Instance().AddScreen("DailyCheckInScene");
    ASSERT_EQ(Play("wait DailyCheckInScene\nrun 0.5\ntap Day_2\n" + closeDetails +
                   "tap Day_1\nwait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\ngone Take\n"
                   "tap Day_2\n" +
                   closeDetails),
              "");
    EXPECT_EQ(money.Gems(), before + 5);
    Restart();
    EXPECT_TRUE(Profile<DailyState>().checkIn.IsTakenToday());
    Profile<DailyState>().RefreshNewDay();
    EXPECT_FALSE(Profile<DailyState>().checkIn.IsTakenToday());
    EXPECT_EQ(Profile<DailyState>().checkIn.NextDay(), 1);
}

TEST_F(DailyScreens, RestartTheRowAfterItsLastGift) {
    for (int day = 0; day < ConfigStatics::DAILY_GIFT_DAYS; ++day) {
        EXPECT_EQ(daily.checkIn.NextDay(), day);
        daily.checkIn.Take();
        daily.RefreshNewDay();
    }
    EXPECT_EQ(daily.checkIn.NextDay(), 0);
}

TEST_F(DailyScreens, TurnTheWheelOnceForFree) {
    daily.fortune.wonToday = {0, 1, 3, 4, 5, 6, 7, 8, 9, 10, 11};  // only the field with five crystals is left
    ScreenStack::Instance().AddScreen("DailyFortune");
    const float before = money.Crystals();
    ASSERT_EQ(Play("wait DailyFortune\nrun 0.5\ntap Spin\nrun 0.3\ngone Back\nback\nrun 0.3\nwait DailyFortune\n"
                   "wait RewardGiftPopupScene 8\n"),
              "");
    EXPECT_EQ(daily.fortune.spins, 1);
    EXPECT_TRUE(daily.fortune.isFreeSpinUsed);
    EXPECT_EQ(money.Crystals(), before + 5);
    EXPECT_EQ(daily.fortune.wonToday.back(), 2) << "a field that was won leaves the wheel";
}

TEST_F(DailyScreens, OfferAnotherSpinForAVideoWhenTheWheelHasStopped) {
    AdService::current = std::make_unique<InstantVideos>();
    daily.fortune.isFreeSpinUsed = true;
    daily.fortune.wonToday = {4};  // removes the ticket, which would lead to the large wheel
    ScreenStack::Instance().AddScreen("DailyFortune");
    EXPECT_EQ(Play("wait DailyFortune\nrun 0.5\ntap SpinForVideo\nrun 0.5\n"), "");
    EXPECT_FALSE(World::Get().Root().Find("SpinForVideo")->Get<Button>()->interactable);
    EXPECT_EQ(Play("wait RewardGiftPopupScene 8\nrun 0.5\nback\ngone RewardGiftPopupScene 5\nrun 0.5\n"
                   "tap SpinForVideo\nwait RewardGiftPopupScene 8\n"),
              "");
    AdService::current.reset();
}

TEST_F(DailyScreens, ShowTheTicketBeforeTheLargeWheelOpens) {
    daily.fortune.wonToday = {0, 1, 2, 3, 5, 6, 7, 8, 9, 10, 11};  // only the ticket to the large wheel is left
    ScreenStack::Instance().AddScreen("DailyFortune");
    EXPECT_EQ(Play("wait DailyFortune\nrun 0.5\ntap Spin\nwait RewardGiftPopupScene 8\nrun 0.5\ngone SuperFortune\n"
                   "back\nwait SuperFortune\n"),
              "");
}

TEST_F(DailyScreens, KeepTheSpinOfTheLargeWheelUntilItIsUsed) {
    daily.fortune.isSuperSpinWaiting = true;
    ScreenStack::Instance().AddScreen("DailyFortune");
    ASSERT_EQ(Play("wait SuperFortune\nrun 0.5\nback\nrun 0.5\nwait SuperFortune\ntap SuperFortune/Spin\n"
                   "run 0.3\ntap SuperFortune/Gift_1\nwait RewardGiftPopupScene 8\nrun 0.5\nback\n"
                   "gone RewardGiftPopupScene 5\nrun 0.5\n" +
                   closeDetails + "gone SuperFortune 5\nwait DailyFortune\n"),
              "");
    EXPECT_FALSE(daily.fortune.isSuperSpinWaiting);
}

// A player who ends the program while a wheel turns gets the gift on the next visit.
TEST_F(DailyScreens, GiveTheGiftOfAnInterruptedSpin) {
    daily.fortune.wonToday = {0, 1, 3, 4, 5, 6, 7, 8, 9, 10, 11};  // only the field with five crystals is left
    const float before = money.Crystals();
    for (const std::string wheel : {"DailyFortune", "SuperFortune"}) {
        Profile<DailyState>().fortune.isSuperSpinWaiting = wheel == "SuperFortune";
        ScreenStack::Instance().AddScreen("DailyFortune");
        ASSERT_EQ(Play("wait " + wheel + "\nrun 0.5\ntap " + wheel + "/Spin\nrun 0.3\n"), "");
        ScreenStack::Instance().OpenMain("WorldMap");
        Play("wait WorldMap\nrun 1\n");
        Restart();
        const int spins = Profile<DailyState>().fortune.spins;
        ScreenStack::Instance().AddScreen("DailyFortune");
        EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\nrun 0.5\n"), "")
            << wheel;
        EXPECT_EQ(Profile<DailyState>().fortune.spins, spins);
        EXPECT_EQ(Profile<DailyState>().fortune.targetSegment, -1);
        EXPECT_FALSE(Profile<DailyState>().fortune.isSuperSpinWaiting);
        EXPECT_GE(Profile<Money>().Crystals(), before + 5);
        ScreenStack::Instance().OpenMain("WorldMap");
        Play("wait WorldMap\nrun 1\n");
    }
}

TEST_F(DailyScreens, SellForCloversAndRewardManySpins) {
    daily.fortune.clovers = 7, daily.fortune.spins = 9, daily.fortune.isFreeSpinUsed = true;
    const float before = money.Gems();
    const auto calls = [] { return HubHooks::UpdateBadges(), Badges::Count(BadgeType::DailyFortune); };
    EXPECT_EQ(calls(), 1) << "for the gift that waits";
    ScreenStack::Instance().AddScreen("DailyFortune");
    const std::string close = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
    ASSERT_EQ(Play("wait DailyFortune\nrun 0.5\ntap Gift_0\n" + close + "tap Gift_0\n" + closeDetails + "tap Gift_1\n" +
                   closeDetails + "tap Ware_1/Item\n" + closeDetails + "tap Ware_1/Spins\n" + close +
                   "tap Ware_1/Item\n" + closeDetails +
                   "tap Ware_2/Spins\nrun 0.5\n"
                   "gone RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(money.Gems(), before + 10 + 20);
    EXPECT_EQ(daily.fortune.clovers, 3);
    EXPECT_EQ(calls(), 0);
}

TEST_F(DailyScreens, DoubleTheGemsOfBattlesForAWhile) {
    const auto win = [](GameMode mode) {
        Battle::Current().setup.mode = mode;
        BattleResult data;
        data.mapId = 1, data.gems = 10;
        BattleRewards::Grant(data);
        return data.gems;
    };
    EXPECT_EQ(win(GameMode::CAMPAIGN), 10);
    Rewards::Give(BaseItem(0, 1, int(ItemType::GEM_BOOSTER)), false, "test");
    EXPECT_EQ(win(GameMode::CAMPAIGN), 20);
    EXPECT_EQ(win(GameMode::HERO_TRIAL), 10);
    EXPECT_EQ(daily.fortune.boosterGems, 10);
    GameClock::deviceOffset += std::chrono::hours(1);
    EXPECT_EQ(daily.fortune.IsBoosterActive(), GameClock::Instance().IsSynced()) << "by the server's clock";
    GameClock::deviceOffset -= std::chrono::hours(1);
    const DateTime later = GameClock::Instance().Now() + std::chrono::hours(9);
    GameClock::Reset(), GameClock::Instance().SetServerTime(later, true);
    daily.fortune.AddBooster();
    EXPECT_EQ(win(GameMode::CAMPAIGN), 20) << "an expired booster takes no time from a new one";
}

TEST_F(DailyScreens, KeepTheBoosterPopupUsableWhenTheBoosterEnds) {
    daily.fortune.AddBooster();
    ScreenStack::Instance().PopUp("RewardGemBoosterPopup");
    EXPECT_EQ(Play("wait RewardGemBoosterPopup/Left\nrun 0.5\n"), "");
    daily.fortune.InitData(), daily.SaveSoon();
    EXPECT_EQ(Play("gone RewardGemBoosterPopup/Left 1\ntap RewardGemBoosterPopup/Close\n"), "");
}
