#include "../videos/instant_videos.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/game_tables.h"
#include "design/goods/rune_item.h"
#include "event_fixture.h"
#include "features/events/new_year/new_year_data.h"
#include "features/quests/unclaimed_gifts.h"
#include "hud/reward_popup_scene.h"
#include "player/days/day_rollover.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class NewYear : public DuringEvent {
protected:
    NewYear() : DuringEvent(NewYearData::TYPE, 14) {}
    static NewYearData& Data() { return Profile<NewYearData>(); }
    static int CountHeroPieces() {
        int all = 0;
        for (const auto& [hero, number] : Data().pieces) all += number;
        return all;
    }
    static BattleResult WinBattle(int map) {
        BattleResult battle;
        battle.isVictory = true, battle.mapId = map;
        BattleRewards::BeforeGrant.Raise(battle);
        return battle;
    }
};

TEST_F(NewYear, VideosDoubleTheHeroPiecesOfVictories) {
    for (int i = 0; i < 20; ++i) EXPECT_TRUE(WinBattle(2).eventItems.empty());
    while (WinBattle(3).eventItems.empty()) continue;
    const int first = CountHeroPieces();
    EXPECT_GT(first, 0);
    Gifts forVideo;
    RewardPopupScene::VideoWatched.Raise(forVideo);
    RewardPopupScene::VideoWatched.Raise(forVideo);
    EXPECT_EQ(CountHeroPieces(), 2 * first);
    const auto winAndWatch = [&] { WinBattle(3), RewardPopupScene::VideoWatched.Raise(forVideo); };
    for (int i = 0; i < 200; ++i) winAndWatch();
    EXPECT_EQ(CountHeroPieces(), 2 * 30) << "the daily limit, videos included";
    const int day = CountHeroPieces();
    winAndWatch();
    EXPECT_EQ(CountHeroPieces(), day);
    DayRollover::Run();
    while (WinBattle(3).eventItems.empty()) continue;
    SkipDays(10);
    for (int i = 0; i < 20; ++i) EXPECT_TRUE(WinBattle(3).eventItems.empty()) << "the last days are for exchanging";
}

TEST_F(NewYear, ExchangesARowOfPiecesForASurprise) {
    Data().pieces = {{0, 2}, {2, 1}, {3, 5}};
    ScreenStack::Instance().AddScreen("NewYearEventScene");
    ASSERT_EQ(
        Play("wait NewYearEventScene\nrun 0.5\ntap Exchange_1\nrun 0.3\ngone RequireBuyItemScene\ntap Exchange_0\n"
             "wait RequireBuyItemScene\nrun 0.5\ntap Ok\n" +
             closeReward + "tap Exchange_0\nrun 0.3\ngone RequireBuyItemScene\n"),
        "");
    EXPECT_EQ(Data().pieces.at(0), 1);
    EXPECT_EQ(Data().pieces.at(2), 0);
}

TEST_F(NewYear, TheBestRunesNeedFourExchangesOnTheSameDay) {
    const auto canDrawBest = [] {
        constexpr int kBoxWithTheBest = 2;
        for (int i = 0; i < 1000; ++i)
            for (const auto& gift : Data().RollSurprise(kBoxWithTheBest))
                if (const auto* rune = dynamic_cast<const RuneItem*>(gift.get()); rune && rune->star == 4) return true;
        return false;
    };
    for (int exchange = 0; exchange < 4; ++exchange, Data().AddExchange()) EXPECT_FALSE(canDrawBest()) << exchange;
    EXPECT_TRUE(canDrawBest());
    SkipDays(1);
    EXPECT_FALSE(canDrawBest());
}

TEST_F(NewYear, TurnsAWheelForTickets) {
    Data().wheel.tickets = 3;
    ScreenStack::Instance().AddScreen("NewYearEventScene");
    // Players with many tickets see the wheel often, so a spin takes at most three seconds.
    const std::string spin = "tap Spin\nrun 3.1\nwait RewardGiftPopupScene 0.2\n" + closeReward;
    ASSERT_EQ(Play("wait NewYearEventScene\nrun 0.5\ntap Tab_1\nrun 0.5\n" + spin + spin + spin), "");
    EXPECT_EQ(Data().wheel.tickets, 0);
    const float gems = Profile<Money>().Gems();
    ASSERT_EQ(Play("tap Claim_1\n" + closeDetails + "tap Claim_0\n" + closeReward + "tap Claim_0\nrun 0.3\n" +
                   "gone RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 20);
}

TEST_F(NewYear, ShowsThePrizeIfThePlayerLeavesDuringTheSpin) {
    Data().wheel.tickets = 1;
    for (const char* screen : {"QuestScene", "NewYearEventScene"}) ScreenStack::Instance().AddScreen(screen);
    EXPECT_EQ(Play("wait NewYearEventScene\nrun 0.5\ntap Tab_1\nrun 0.5\ntap Spin\nrun 0.5\nback\n" + closeReward +
                   "gone NewYearEventScene\n"),
              "");
}

TEST_F(NewYear, LetsThePlayerChooseARewardInAdvance) {
    ScreenStack::Instance().AddScreen("NewYearEventScene");
    ASSERT_EQ(Play("wait NewYearEventScene\nrun 0.5\ntap Tab_1\nrun 0.5\ntap Claim_2\nwait SelectedItemScene\nrun 0.5\n"
                   "tap Thing_1\nrun 0.2\ntap SelectedItemScene/Take\ngone SelectedItemScene 5\n"),
              "");
    Data().wheel.tickets = 10;
    while (Data().wheel.tickets > 0) Data().wheel.Spin();
    Restart();
    const float crystals = Profile<Money>().Crystals();
    ASSERT_EQ(Play("run 0.5\ntap Claim_2\n" + closeReward), "") << "the choice is stored";
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 80);
}

TEST_F(NewYear, DeliversTheChosenRewardAtItsEnd) {
    Gifts chosen;
    chosen.push_back(BaseItem(0, 80, int(ItemType::Crystal)).Clone());
    Data().wheel.Choose(chosen);
    Data().wheel.tickets = 10;
    while (Data().wheel.tickets > 0) Data().wheel.Spin();
    const float crystals = Profile<Money>().Crystals();
    Data().wheel.StoreUnclaimed();
    EXPECT_TRUE(Profile<UnclaimedGifts>().Deliver());
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 80) << "the choice is stored";
}

TEST_F(NewYear, AFreePackReturnsAfterEightHours) {
    AdService::current = std::make_unique<InstantVideos>();
    ScreenStack::Instance().AddScreen("NewYearEventScene");
    ASSERT_EQ(Play("wait NewYearEventScene\nrun 0.5\ntap Tab_3\nrun 0.5\ntap Packs/Buy_0\n" + closeReward +
                   "expect Packs/Buy_0/Label 08:00:00\n"),
              "");
}

TEST_F(NewYear, ParcelsAreOnSaleWhileAllTheirDaysFitIntoTheEvent) {
    ScreenStack::Instance().AddScreen("NewYearEventScene");
    ASSERT_EQ(Play("wait NewYearEventScene\nrun 0.5\ntap Tab_2\nrun 0.5\n"), "");
    const auto clock = [this] { return Play("expect Time soon\n"); };
    EXPECT_NE(clock().find("\"Ends in 8d"), std::string::npos) << clock() << "14 days, without the last 6";
    Data().parcels.Begin(0);
    SkipDays(9);
    EXPECT_EQ(Play("run 0.5\nwait Parcels/Buy_0\ngone Parcels/Buy_1\n"), "") << "too late for the other one";
    EXPECT_NE(clock().find("\"Ends in 5d"), std::string::npos) << clock();
}

TEST_F(NewYear, LeavesTheParcelsWhenTheirSaleEnds) {
    ScreenStack::Instance().AddScreen("NewYearEventScene");
    ASSERT_EQ(Play("wait NewYearEventScene\nrun 0.5\ntap Tab_2\nrun 0.5\nwait Parcels/Buy_0 0.1\n"), "");
    SkipDays(9);
    EXPECT_EQ(Play("run 0.5\ngone Tab_2 0.1\ngone Parcels 0.1\nwait Exchange_0 0.1\n"), "");
}

// Days without a visit cost no parcel.
TEST_F(NewYear, ParcelsBringGiftsOnSixMoreVisits) {
    Money& money = Profile<Money>();
    const float gems = money.Gems();
    ScreenStack::Instance().AddScreen("NewYearEventScene");
    ASSERT_EQ(Play("wait NewYearEventScene\nrun 0.5\ntap Tab_2\nrun 0.3\ntap Buy_0\n" + closeReward +
                   "expect Parcels/Left Taken: 1/7\ntap Buy_0\nrun 0.3\ngone RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(money.Gems(), gems + 50 + 10);
    SkipDays(3);
    EXPECT_TRUE(Data().parcels.Take(0));
    EXPECT_EQ(Data().parcels.DaysLeft(0), 5);
    EXPECT_FALSE(Data().parcels.Take(0)) << "one a day";
    Rewards::Give(BaseItem(0, 3, int(ItemType::EventNewYearLunarGift)), true, "gift");
    EXPECT_EQ(Data().parcels.DaysLeft(1), 3);
    Rewards::Give(BaseItem(0, -3, int(ItemType::EventNewYearLunarGift)), true, "gift");
    SkipDays(20);
    EXPECT_TRUE(Profile<UnclaimedGifts>().Deliver());
    EXPECT_EQ(money.Gems(), gems + 50 + 60) << "paid parcels are delivered after the end";
}
