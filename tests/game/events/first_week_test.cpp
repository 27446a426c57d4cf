#include "../shop/paying_store.h"
#include "base/types/item_type.h"
#include "design/game_tables.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/first_week/first_week_packs.h"
#include "features/quests/quest_set.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"
#include "ui/text.h"

class FirstWeek : public PayingPlayer {
protected:
    static constexpr int64_t kStart = 1804672800;
    FirstWeek() { SetDay(0); }
    ~FirstWeek() override { GameClock::Reset(); }
    static void SetDay(int later) {
        GameClock::Reset();
        GameClock::Instance().Setup(GameClock::ToDateTimeFromSeconds(kStart + later * GameClock::DAY_SECONDS), true);
    }
    static void Visit(int day) { SetDay(day), HubHooks::RefreshDay(); }
    static void Win(int map) { Profile<Progress>().GetMap(map)->star = 3; }
    static void Begin() {
        HubHooks::RefreshDay();
        Win(0);
        HubHooks::RefreshDay();
    }
    static FirstWeekData& Week() { return Profile<FirstWeekData>(); }
    static Quest& QuestOf(int id) {
        for (QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests())
                if (quest->Id() == id && dynamic_cast<const SevenDayQuestItemData*>(&quest->Row())) return *quest;
        throw std::runtime_error("no such quest this week");
    }
    const std::string close = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
};

TEST_F(FirstWeek, BeginsForNewPlayersWithTheirFirstVictory) {
    HubHooks::RefreshDay();
    EXPECT_FALSE(Week().IsOpen());
    Restart();
    Win(0);
    HubHooks::RefreshDay();
    EXPECT_TRUE(Week().IsOpen());
    Visit(8);
    EXPECT_FALSE(Week().IsOpen());
    HubHooks::OpenPopup();
    HubHooks::RefreshDay();
    EXPECT_FALSE(Week().IsOn()) << "it never comes back";
}

TEST_F(FirstWeek, DoesNotComeToThoseWhoKnowTheGame) {
    for (int map = 0; map < 3; ++map) Win(map);
    HubHooks::RefreshDay();
    Win(3);
    HubHooks::RefreshDay();
    EXPECT_FALSE(Week().IsOpen());
}

TEST_F(FirstWeek, GivesOneGiftForEachDayOfReturn) {
    Begin();
    HubHooks::RefreshDay();
    EXPECT_EQ(Week().CountGifts(), 1) << "two visits on one day";
    Visit(3);
    EXPECT_EQ(Week().CountGifts(), 2) << "days on which he did not come";
    const float gems = Profile<Money>().Gem(), crystals = Profile<Money>().Crystal();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(
        Play("wait SevenDayEventScene\nrun 0.5\nwait Bag/Empty\ntap Gifts/Day_3\n" + explains + "tap Gifts/Day_1\n" +
             close + "wait Bag/Full\ntap Gifts/Day_1\n" + explains + "tap Gifts/Day_2\n" + close),
        "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 25);
    EXPECT_EQ(Profile<Money>().Crystal(), crystals + 25);

    // The bag has it all a second time, and costs money once.
    ASSERT_EQ(Play("tap Bag\nwait SignInRewardBundleScence\nrun 0.5\ntap SignInRewardBundleScence/Take\n" + close), "");
    EXPECT_EQ(Week().CountGifts(), 1) << "paid for, and not yet emptied";
    ASSERT_EQ(Play("tap SignInRewardBundleScence/Take\n" + close + "gone SignInRewardBundleScence/Take\n"), "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 70) << "the bag itself holds 20 gems, too";
    Restart();
    EXPECT_EQ(Week().CountGifts(), 0);
    EXPECT_TRUE(Week().Bag().isBought);
    EXPECT_TRUE(Week().Bag().IsEmpty());
}

TEST_F(FirstWeek, OpensItsQuestsDayByDay) {
    Begin();
    QuestOf(0).SetCount(2), QuestOf(2).SetCount(10), QuestOf(3).SetCount(1);
    EXPECT_TRUE(Week().CanTake(QuestOf(0)));
    EXPECT_FALSE(Week().CanTake(QuestOf(3))) << "counts already, but its day is tomorrow";
    const float gems = Profile<Money>().Gem();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(Play("wait SevenDayEventScene\nrun 0.5\ntap Tab_1\nrun 0.3\ntap Quest_0/Claim\n" + close +
                   "tap Quests/Day_2\nrun 0.3\nwait Quest_3\ngone Quest_3/Claim\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 5 + 5) << "one tap takes all of a day";
    Visit(1);
    EXPECT_TRUE(Week().CanTake(QuestOf(3)));
    QuestOf(1).SetCount(100);
    ScreenStack::Instance().Reset();
    EXPECT_EQ(Play("run 0.5\ntap Tab_1\nrun 0.3\nwait Quest_1/Claim 0.1\n"), "") << "what waits since yesterday";
}

// He comes back from what a quest asks for; but a gift that waits is not to lie behind the tab.
TEST_F(FirstWeek, OpensWhereHeWasUnlessAGiftWaits) {
    Begin();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(Play("wait SevenDayEventScene\nrun 0.5\ntap Tab_1\nwait Quest_0\n"), "");
    ScreenStack::Instance().Reset();
    ASSERT_EQ(Play("run 0.5\ntap Gifts/Day_1\n" + close + "tap Tab_1\nrun 0.3\n"), "");
    ScreenStack::Instance().Reset();
    EXPECT_EQ(Play("run 0.5\nwait Quest_0 0.1\n"), "");
}

TEST_F(FirstWeek, PromisesNoDayAfterItsLast) {
    Begin();
    Visit(5);
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    const std::string look = "wait SevenDayEventScene\nrun 0.5\ntap Tab_1\nrun 0.3\n";
    ASSERT_EQ(Play(look), "");
    const auto clock = [] {
        return ScreenStack::Instance().Front()->GetNode().Find("Clock")->Find("Time")->Get<Text>()->Shown();
    };
    EXPECT_EQ(clock().substr(0, 8), "Next day");
    Visit(6);
    ASSERT_EQ(Play("run 0.5\n"), "");
    EXPECT_EQ(clock().substr(0, 4), "Ends");
    Visit(7);
    EXPECT_TRUE(Week().HasSeenDay(Week().Today())) << "nothing is new";
}

TEST_F(FirstWeek, GivesWhatWasEarnedWhenItIsOver) {
    Begin();
    QuestOf(3).SetCount(1);
    Visit(365);
    const float gems = Profile<Money>().Gem();
    EXPECT_TRUE(HubHooks::OpenPopup());
    EXPECT_EQ(Profile<Money>().Gem(), gems + 25 + 10) << "the first day's gift and a quest";
    ASSERT_EQ(Play(close), "");
    Restart();
    HubHooks::RefreshDay(), HubHooks::OpenPopup();
    EXPECT_EQ(Profile<Money>().Gem(), gems + 35);
}

TEST_F(FirstWeek, SellsPacksOnceAndOnTheirDay) {
    Begin();
    const auto pack = [](int id) {
        for (const auto& row : FirstWeekPacks::All())
            if (row->id == id) return row;
        return std::shared_ptr<const SaleBundleItemData>();
    };
    EXPECT_TRUE(Purchases::CanBuy(*pack(2)));
    EXPECT_FALSE(Purchases::CanBuy(*pack(0))) << "only on the sixth day";
    const float gems = Profile<Money>().Gem();
    ScreenStack::Instance().AddScreen("SevenDayEventScene");
    ASSERT_EQ(Play("wait SevenDayEventScene\nrun 0.5\ntap Tab_2\nrun 0.3\ntap Buy_2\n" + close), "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 100);
    EXPECT_FALSE(Purchases::CanBuy(*pack(2)));

    // With a hero and six runes of his choice.
    Visit(5);
    bool isBought = false;
    FirstWeekPacks::Buy(pack(0), [&](bool isIt, const Gifts&) { isBought = isIt; });
    std::string script =
        "wait SelectedItemScene\nrun 0.5\ntap Thing_1\nrun 0.2\ntap SelectedItemScene/Take\nwait "
        "SelectedRuneScene\nrun 0.5\n";
    for (int rune = 0; rune < 6; ++rune) script += "tap Thing_0\nrun 0.2\n";
    ASSERT_EQ(Play(script + "tap SelectedRuneScene/Take\nrun 1\n"), "");
    EXPECT_TRUE(isBought);
    EXPECT_TRUE(Profile<Progress>().CheckUnlockHero(10));
    EXPECT_FALSE(pack(1)) << "he has its hero now";
}
