#include "features/invest/invest.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "features/cup/cup_data.h"
#include "paying_store.h"
#include "player/days/daily.h"
#include "player/money.h"
#include "screens/screen_stack.h"

TEST_F(PlayedScreens, InvestGivesOnePresentADayUntilAllAreTaken) {
    GameClock::Instance().Setup(GameClock::Instance().Now(), true);
    Store::current = std::make_unique<PayingStore>();
    Profile<Money>().SetVip(4);
    const float gems = Profile<Money>().Gem(), crystals = Profile<Money>().Crystal();
    ScreenStack::Instance().PopUp("RequireBuyInvestScene");
    EXPECT_EQ(Play("wait RequireBuyInvestScene\nrun 0.5\ntap Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\nrun 1\n"),
              "")
        << "what he has paid for, and the first present";
    Store::current.reset();
    ASSERT_FALSE(Invest::CanBuy());
    EXPECT_EQ(Profile<CupData>().bottles, (std::vector{1})) << "a VIP has his battle of the day once more";

    Invest::Receive();
    EXPECT_EQ(Invest::TakenDays(), 1) << "once a day";
    EXPECT_EQ(Profile<Money>().Gem(), gems + 12);
    Restart();
    EXPECT_FALSE(Invest::CanReceive());
    Profile<Daily>().RefreshNewDay();
    ScreenStack::Instance().PopUp("InvestScene");
    EXPECT_EQ(Play("wait InvestScene\nrun 0.5\ntap Day_2\nwait RewardGiftPopupScene\n"), "") << "where it glows, too";
    for (int day = 2; day < 30; ++day) Profile<Daily>().RefreshNewDay(), Invest::Receive();
    EXPECT_EQ(Profile<Money>().Gem(), gems + 15 * 12);
    EXPECT_EQ(Profile<Money>().Crystal(), crystals + 15 * 12);
    EXPECT_TRUE(Invest::CanBuy());
    EXPECT_FALSE(Invest::CanReceive());
}
