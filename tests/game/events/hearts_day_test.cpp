#include "event_fixture.h"
#include "features/events/hearts_day/hearts_day_data.h"
#include "player/money.h"
#include "player/shop/purchase_handler.h"
#include "screens/screen_stack.h"

class HeartsDay : public DuringEvent {
protected:
    HeartsDay() : DuringEvent(HeartsDayData::TYPE) {}
    static HeartsDayData& Data() { return Profile<HeartsDayData>(); }
};

TEST_F(HeartsDay, GivesHeartsEveryDayToExchangeForGifts) {
    EXPECT_EQ(Data().CountUnclaimed(), 1);
    SkipDays(1);
    EXPECT_EQ(Data().CountUnclaimed(), 2) << "yesterday's gift waits";
    ScreenStack::Instance().AddScreen("Valentines");
    ASSERT_EQ(Play("wait Valentines\nrun 0.5\ntap Day_1\n" + closeReward + "tap Day_2\n" + closeReward +
                   "expect Purse/Number 10\n" + "tap Day_3\n" + closeDetails),
              "");
    const float gems = Profile<Money>().Gems();
    ASSERT_EQ(Play("tap Tab_1\nrun 0.3\ntap Exchange_0\nwait RequireBuyItemScene\nrun 0.5\ntap Ok\n" + closeReward +
                   "expect Purse/Number 4\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 15);
    EXPECT_EQ(Data().Offers()[0].timesUsed, 1);
    EXPECT_FALSE(Data().Offers()[0].CanExchange());
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("run 0.5\nwait Exchange_0 0.1\n"), "") << "the same tab is open again";
    SkipDays(30);
    EXPECT_FALSE(HasButton());
    EXPECT_FALSE(Profile<Money>().RequireBalance(BaseItem(0, 1, int(ItemType::VALENTINES_HEART)), false));
}

TEST_F(HeartsDay, SellsEachPackUnderItsOwnName) {
    std::string names;
    for (const auto& pack : HeartsDayData::Packs())
        names += PurchaseHandler::FindRules(*pack)->source + std::string(" ");
    EXPECT_EQ(names, "valentine_dark_love valentine_demon_angel ");
}
