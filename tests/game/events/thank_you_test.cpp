#include "../table_rows.h"
#include "design/goods/gift_list_data.h"
#include "event_fixture.h"
#include "features/events/thank_you/thank_you_data.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class ThankYou : public DuringEvent {
protected:
    ThankYou() : DuringEvent(ThankYouData::TYPE) {}
    Money& money = Profile<Money>();
};

TEST_F(ThankYou, GivesBackAPartOfWhatIsSpent) {
    money.SetGems(200);
    money.Pay(BaseItem(0, 40, int(ItemType::Gem)), "test");
    ScreenStack::Instance().AddScreen("EventScene");
    ASSERT_EQ(Play("wait EventScene\nrun 0.5\ntap Quest_0/Claim\n" + closeReward + "expect Reached 1\n"), "");
    EXPECT_EQ(money.Gems(), 170);
    for (const auto& quest : ThankYouData::Quests().Quests()) quest->SetCount(quest->RequiredCount());
    SkipDays(1);
    EXPECT_TRUE(HubHooks::OpenNextPopup()) << "yesterday's unclaimed gifts";
    EXPECT_EQ(money.Gems(), 220);
    EXPECT_EQ(ThankYouData::Quests().Quests()[0]->Count(), 0);
    EXPECT_EQ(ThankYouData::MilestoneQuests().Quests()[0]->Count(), 4);
}

TEST_F(ThankYou, AsksForNoPurchaseWithoutAStore) {
    const auto countPurchases = [] {
        const auto isPurchase = [](const auto& quest) { return quest->Row().HasGoal("PURCHASE"); };
        return std::ranges::count_if(ThankYouData::Quests().Quests(), isPurchase);
    };
    EXPECT_EQ(countPurchases(), 1);
    PaymentService::current.reset();
    ThankYouData::Quests().Reload();
    EXPECT_EQ(countPurchases(), 0);
}

TEST_F(ThankYou, QuestsMissingInTheGiftTableKeepTheirOwnReward) {
    const std::string table = "EventDataLoader/refundGiftData";
    auto rows = RowsIn<RuneGiftListData>(table);
    rows.pop_back();
    const TableOverride<RuneGiftListData> shorter(table, rows);
    ThankYouData::Quests().Reload();
    const Quest& last = *ThankYouData::Quests().Quests().back();
    EXPECT_EQ(last.Rewards().at(0)->quantity, last.Row().stepRewards.at(0).at(0)->quantity);
}

// The quest must not lead to rune chests, which may be free or cost keys.
TEST_F(ThankYou, LeadsToGoodsThatAlwaysCostCrystals) {
    money.SetCrystals(100), money.SetRuneKeys(5);
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\ntap Quest_1/Go\nwait ShopScene\nrun 1\ntap ItemPageGoods/Buy\nrun 1\n"),
              "");
    EXPECT_GT(ThankYouData::Quests().Find(1)->Count(), 0);
}

TEST_F(ThankYou, CountsYesterdaysGiftsIfTheEventSeemedToBeOver) {
    for (const auto& quest : ThankYouData::Quests().Quests()) quest->SetCount(quest->RequiredCount());
    Restart();
    GameClock::Reset();
    GameClock::deviceOffset += std::chrono::days(1000);  // the device's date is wrong until the server answers
    QuestSet::ReloadAll();
    SkipDays(1);
    EXPECT_EQ(ThankYouData::MilestoneQuests().Quests()[0]->Count(), 4);
}

TEST_F(ThankYou, AnnouncesNoNewQuestsOnItsLastDay) {
    const std::string look = "wait EventScene\nrun 0.5\nwait ThankYou/Page/Quests\n";
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play(look + "wait UntilNext\n"), "");
    Announce("its last day", GameClock::Instance().SecondsToEndOfGameDay() + 1);
    EXPECT_EQ(Play(look + "gone UntilNext\n"), "");
}
