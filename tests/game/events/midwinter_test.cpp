#include "../table_rows.h"
#include "battle/rules/battle_rewards.h"
#include "design/game_tables.h"
#include "event_fixture.h"
#include "features/events/midwinter/midwinter_data.h"
#include "features/quests/unclaimed_gifts.h"
#include "hud/reward_popup_scene.h"
#include "player/money.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class Midwinter : public DuringEvent {
protected:
    Midwinter() : DuringEvent(MidwinterData::TYPE, 3) {}
    static MidwinterData& Data() { return Profile<MidwinterData>(); }
    static void CompleteQuests(const QuestSet& quests) {
        for (const auto& quest : quests.Quests()) quest->SetCount(quest->RequiredCount());
    }
};

TEST_F(Midwinter, BringsSnowflakesAndAStepForEachQuest) {
    CompleteQuests(MidwinterData::Quests());
    ScreenStack::Instance().AddScreen("MerryChristmasEventScene");
    ASSERT_EQ(Play("wait MerryChristmasEventScene\nrun 0.5\nexpect Purse/Number 0\ntap Quest_2/Claim\n" + closeReward +
                   "expect Purse/Number 15\nexpect Reached 3\n"),
              "");
    Data().snowflakes = 30;
    const float gems = Profile<Money>().Gems();
    ASSERT_EQ(
        Play("tap Swap\nwait ChristmasEventExchangeScene\nrun 0.5\ntap Exchange_0\nwait RequireBuyItemScene\nrun 0.5\n"
             "tap Ok\n" +
             closeReward + "back\ngone ChristmasEventExchangeScene 5\nexpect Purse/Number 18\n"),
        "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 10);
    Restart();
    EXPECT_EQ(Data().snowflakes, 18);
    EXPECT_EQ(Data().Offers()[0].timesUsed, 1);
}

TEST_F(Midwinter, HidesTheQuestHintOnItsLastDay) {
    const std::string look = "wait MerryChristmasEventScene\nrun 0.5\n";
    ScreenStack::Instance().AddScreen("MerryChristmasEventScene");
    EXPECT_EQ(Play(look + "wait QuestPage/Hint\ngone LastDay\n"), "");
    SkipDays(2);
    EXPECT_EQ(Play(look + "wait LastDay\ngone QuestPage/Hint\n"), "");
}

TEST_F(Midwinter, AnnouncesNoNewQuestsBeforeItsLastDay) {
    const std::string look = "wait MerryChristmasEventScene\nrun 0.5\nexpect UntilNext soon\n";
    ScreenStack::Instance().AddScreen("MerryChristmasEventScene");
    EXPECT_NE(Play(look).find("\"New ones in"), std::string::npos);
    Announce("two days", GameClock::Instance().SecondsToEndOfGameDay() + 1 + kDay);
    EXPECT_NE(Play(look).find("\"Ends in"), std::string::npos);
}

TEST_F(Midwinter, DeliversSnowflakesEvenIfTheServerAnswersLate) {
    Profile<UnclaimedGifts>().Add({BaseItem(0, 5, int(ItemType::SnowFlakes)).Clone()});
    GameClock::Reset();
    HubHooks::OpenNextPopup();
    SkipDays(0);
    EXPECT_EQ(Data().snowflakes, 5);
}

TEST_F(Midwinter, DeliversUnclaimedRewards) {
    CompleteQuests(MidwinterData::Quests());
    SkipDays(1);
    EXPECT_TRUE(HubHooks::OpenNextPopup()) << "yesterday's snowflakes";
    EXPECT_EQ(Data().snowflakes, 6 + 5 + 4);
    EXPECT_EQ(MidwinterData::MilestoneQuests().Quests()[0]->Count(), 3);
    CompleteQuests(MidwinterData::MilestoneQuests());
    SkipDays(1);
    EXPECT_TRUE(MidwinterData::Quests().Quests().empty()) << "the last day is for exchanging";
    EXPECT_FALSE(MidwinterData::MilestoneQuests().Quests().empty());
    ASSERT_EQ(Play(closeReward), "");

    const float gems = Profile<Money>().Gems();
    Restart();
    SkipDays(30);
    EXPECT_FALSE(HasButton());
    EXPECT_FALSE(Purchases::CanBuy(*RowsIn<ShopItemData>("EventDataLoader/christmasHohohoData")[0]));
    EXPECT_TRUE(HubHooks::OpenNextPopup());
    EXPECT_EQ(Profile<Money>().Gems(), gems + 15 + 40) << "the gifts of the milestones";
    EXPECT_FALSE(Profile<Money>().RequireBalance(BaseItem(0, 1, int(ItemType::SnowFlakes)), false)) << "melted";
    Announce("next year", 3 * kDay);
    EXPECT_EQ(Data().snowflakes, 0);
    EXPECT_FALSE(MidwinterData::MilestoneQuests().Quests()[0]->IsClaimed());
}

TEST_F(Midwinter, OffersNoSkinsThatThePlayerOwns) {
    const size_t all = Data().Offers().size();
    const Gifts clothes = Data().Offers().back().goods;
    Rewards::Give(clothes, true, "test");
    EXPECT_EQ(Data().Offers().size(), all - 1);
}

TEST_F(Midwinter, NamesTheHeroOfEachSkin) {
    ScreenStack::Instance().AddScreen("MerryChristmasEventScene");
    EXPECT_EQ(Play("wait MerryChristmasEventScene\nrun 0.5\ntap Swap\nwait ChristmasEventExchangeScene\nrun 0.5\n"),
              "");
    std::vector<ExchangeRowUI*> rows;
    ScreenStack::Instance().Front()->GetNode().GetAll(rows);
    EXPECT_EQ(rows.back()->description->ShownText(), "New clothes: Midwinter (Celandine)");
}

TEST_F(Midwinter, SellsEachPackOnce) {
    const auto packs = RowsIn<ShopItemData>("EventDataLoader/christmasHohohoData");
    ScreenStack::Instance().AddScreen("MerryChristmasEventScene");
    ASSERT_EQ(Play("wait MerryChristmasEventScene\nrun 0.5\ntap Tab_1\nrun 0.3\ntap Buy_0\n" + closeReward), "");
    EXPECT_FALSE(Purchases::CanBuy(*packs[0]));
    EXPECT_TRUE(Purchases::CanBuy(*packs[1]));
}

TEST_F(Midwinter, SnowsAfterVictories) {
    BattleResult lost, won;
    won.isVictory = true;
    BattleRewards::BeforeGrant.Raise(lost);
    EXPECT_EQ(Data().snowflakes, 0);
    BattleRewards::BeforeGrant.Raise(won);
    EXPECT_EQ(won.eventItems.at(0)->quantity, 3);
    Gifts forVideo;
    RewardPopupScene::VideoWatched.Raise(forVideo);
    RewardPopupScene::VideoWatched.Raise(forVideo);
    EXPECT_EQ(forVideo.size(), 1u);
    for (int i = 0; i < 9; ++i) BattleRewards::BeforeGrant.Raise(won);
    EXPECT_EQ(Data().snowflakes, 15) << "the daily limit";
    SkipDays(1);
    BattleRewards::BeforeGrant.Raise(won);
    EXPECT_EQ(Data().snowflakes, 18);
    SkipDays(1);
    BattleRewards::BeforeGrant.Raise(won);
    EXPECT_EQ(Data().snowflakes, 18) << "the last day is for exchanging";
}
