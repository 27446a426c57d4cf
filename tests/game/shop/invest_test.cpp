#include "features/invest/invest.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "features/cup/cup_data.h"
#include "instant_store.h"
#include "player/days/daily_state.h"
#include "player/money.h"
#include "screens/rewards/item_view_ui.h"
#include "screens/screen.h"
#include "screens/screen_stack.h"

TEST_F(PlayedScreens, InvestGivesOneGiftADayUntilAllAreTaken) {
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    PaymentService::current = std::make_unique<InstantStore>();
    Profile<Money>().SetVipLevel(4);
    const float gems = Profile<Money>().Gems(), crystals = Profile<Money>().Crystals();
    ScreenStack::Instance().PopUp("RequireBuyInvestScene");
    EXPECT_EQ(Play("wait RequireBuyInvestScene\n"), "");
    std::vector<ItemViewUI*> totals;
    ScreenStack::Instance().Front()->GetNode().GetAll(totals);
    ASSERT_EQ(totals.size(), 2u);
    for (const ItemViewUI* total : totals) {
        const auto type = std::get<std::shared_ptr<BaseItem>>(total->GetData())->ItemType();
        EXPECT_TRUE(type == ItemType::Gem || type == ItemType::Crystal) << "everything else comes at once";
    }
    EXPECT_EQ(Play("run 0.5\ntap Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\nrun 1\n"), "")
        << "the purchase and the first present";
    PaymentService::current.reset();
    ASSERT_FALSE(Invest::CanBuy());
    EXPECT_EQ(Profile<CupData>().pendingEnergy, (std::vector{1})) << "VIPs get their free battle of the day once more";

    Invest::Claim();
    EXPECT_EQ(Invest::DaysTaken(), 1) << "once a day";
    EXPECT_EQ(Profile<Money>().Gems(), gems + 12);
    Restart();
    EXPECT_FALSE(Invest::CanClaim());
    Profile<DailyState>().RefreshNewDay();
    ScreenStack::Instance().PopUp("InvestScene");
    EXPECT_EQ(Play("wait InvestScene\nrun 0.5\ntap Day_2\nwait RewardGiftPopupScene\n"), "")
        << "the glowing day can be tapped, too";
    for (int day = 2; day < 30; ++day) Profile<DailyState>().RefreshNewDay(), Invest::Claim();
    EXPECT_EQ(Profile<Money>().Gems(), gems + 15 * 12);
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 15 * 12);
    EXPECT_TRUE(Invest::CanBuy());
    EXPECT_FALSE(Invest::CanClaim());
}
