#include "event_fixture.h"
#include "features/events/royal_orders/royal_orders_data.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class RoyalOrders : public DuringEvent {
protected:
    RoyalOrders() : DuringEvent(RoyalOrdersData::TYPE, 14) {}
    static RoyalOrdersData& Orders() { return Profile<RoyalOrdersData>(); }
    static float Gems() { return Profile<Money>().Gems(); }
    // The popup with the order's own reward follows at once.
    const std::string closePurchase = "wait RewardGiftPopupScene\nrun 0.5\nback\nrun 0.5\n";
};

TEST_F(RoyalOrders, GiftsNeedBadgesButDoNotSpendThem) {
    Orders().AddRoyalBadges(50);
    const float gems = Gems();
    ScreenStack::Instance().AddScreen("BattleOrderEventScene");
    ASSERT_EQ(Play("wait BattleOrderEventScene\nrun 0.5\ntap Free_100\nrun 0.5\ngone RewardGiftPopupScene\nrun 3\n"
                   "tap Free_40\n" +
                   closeReward + "tap Free_40\nrun 0.3\ngone RewardGiftPopupScene\nexpect Purse/Number 50\n"),
              "");
    EXPECT_EQ(Gems(), gems + 15);
    EXPECT_TRUE(Orders().UnclaimedSlots().empty()) << "the second row is for the Elite Order";
    Orders().GrantPass();
    EXPECT_EQ(Orders().UnclaimedSlots().size(), 1u);
    Orders().AddRoyalBadges(50);
    const auto unclaimed = Orders().UnclaimedSlots();
    EXPECT_GT(unclaimed.size(), 1u);
    EXPECT_EQ(Orders().GiftsBySource(unclaimed).size(), unclaimed.size()) << "are reported one by one";
}

TEST_F(RoyalOrders, OfferNoPassWithoutAStore) {
    PaymentService::current.reset();
    ScreenStack::Instance().AddScreen("BattleOrderEventScene");
    EXPECT_EQ(Play("wait BattleOrderEventScene\nrun 0.5\nwait Tab_2 0.1\ngone Tab_3 0.1\n"), "");
}

TEST_F(RoyalOrders, CanBeCompletedForAPrice) {
    const Quest& order = *RoyalOrdersData::Quests(RoyalOrdersData::ADVANCED).Sorted()[2];
    ScreenStack::Instance().AddScreen("BattleOrderEventScene");
    ASSERT_EQ(Play("wait BattleOrderEventScene\nrun 0.5\ntap Tab_2\nrun 0.3\ntap Quest_" + std::to_string(order.Id()) +
                   "/Skip\nwait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Ok\n" + closePurchase + closeReward),
              "");
    EXPECT_TRUE(order.IsClaimed());
    EXPECT_EQ(Orders().RoyalBadges(), 20);
}

// While the question is open, the payment for another order may arrive and move that order's row to the top.
TEST_F(RoyalOrders, ThePricePaysForTheOrderInTheQuestionEvenIfRowsMove) {
    const std::vector<Quest*> orders = RoyalOrdersData::Quests(RoyalOrdersData::ADVANCED).Sorted();
    ScreenStack::Instance().AddScreen("BattleOrderEventScene");
    ASSERT_EQ(Play("wait BattleOrderEventScene\nrun 0.5\ntap Tab_2\nrun 0.3\ntap Quest_" +
                   std::to_string(orders[1]->Id()) + "/Skip\nwait RequirePopupScene\nrun 0.5\n"),
              "");
    Orders().CompleteOrder(orders[2]->Id());
    EXPECT_EQ(Play("run 0.3\ntap RequirePopupScene/Ok\n" + closePurchase + closeReward), "");
    EXPECT_TRUE(orders[1]->IsClaimed());
    EXPECT_FALSE(orders[0]->IsComplete());
}

// The store may confirm a payment while the game starts, before the server has corrected the device's date.
TEST_F(RoyalOrders, APaidOrderIsCompletedEvenIfTheEventSeemsToBeOver) {
    GameClock::Reset();
    GameClock::deviceOffset += std::chrono::days(1000);
    QuestSet::ReloadAll();
    Orders().CompleteOrder(2);
    SkipDays(0);
    EXPECT_TRUE(RoyalOrdersData::Quests(RoyalOrdersData::ADVANCED).Find(2)->IsComplete());
}

TEST_F(RoyalOrders, DeliverUnclaimedRewardsAfterTheirEnd) {
    Orders().AddRoyalBadges(30);
    Quest& order = *RoyalOrdersData::Quests(RoyalOrdersData::ADVANCED).Quests()[0];
    order.SetCount(order.RequiredCount());
    const float gems = Gems();
    Announce("second", kDay);
    EXPECT_EQ(Orders().RoyalBadges(), 0);
    EXPECT_TRUE(Profile<UnclaimedGifts>().Deliver());
    EXPECT_EQ(Play(closeReward), "");
    EXPECT_EQ(Gems(), gems + 15) << "with the last order there are 50 badges";
}
