#include "features/monthly_cards/monthly_cards.h"
#include "instant_store.h"
#include "player/days/daily_state.h"
#include "player/money.h"
#include "screens/screen_stack.h"

class CardsOfTheMonth : public PayingPlayer {
protected:
    static MonthlyCards& Cards() { return Profile<MonthlyCards>(); }
    std::string TapAndClaim(const std::string& button) {
        return Play("wait MonthlyCardsScene\nrun 0.5\ntap " + button +
                    "\nwait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n");
    }
};

TEST_F(CardsOfTheMonth, GiveGiftsAtOnceAndThenEveryDay) {
    ScreenStack::Instance().AddScreen("MonthlyCardsScene");
    const float gems = Profile<Money>().Gems();
    ASSERT_EQ(TapAndClaim("Small/Buy"), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 60);
    EXPECT_EQ(Cards().DaysLeft(MonthlyCard::MINI), 30);
    EXPECT_TRUE(Cards().HasBought(MonthlyCard::MINI));
    EXPECT_TRUE(Cards().CanBuy(MonthlyCard::SUPER));

    ASSERT_EQ(TapAndClaim("Small/Claim"), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 64);
    EXPECT_EQ(Cards().DaysLeft(MonthlyCard::MINI), 29);
    EXPECT_NE(Play("tap Small/Claim\n"), "") << "once a day";
    Restart();
    EXPECT_FALSE(Cards().CanClaim(MonthlyCard::MINI));
    Profile<DailyState>().RefreshNewDay();
    EXPECT_TRUE(Cards().CanClaim(MonthlyCard::MINI));
}

TEST_F(CardsOfTheMonth, CanBeBoughtAgainAfterTheLastDayAtTheUsualPrice) {
    Cards().AddDays(MonthlyCard::SUPER, 1), Cards().SetBought(MonthlyCard::SUPER);
    ScreenStack::Instance().AddScreen("MonthlyCardsScene");
    ASSERT_EQ(TapAndClaim("Large/Claim"), "");
    EXPECT_EQ(Play("expect Large/Buy/Label $4.99\n"), "");
    EXPECT_EQ(Play("expect Small/Buy/Label $0.99\nexpect Small/OldPrice $1.99\n"), "");
}
