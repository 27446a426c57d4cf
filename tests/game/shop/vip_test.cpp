#include "../played_screens.h"
#include "player/money.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"

class Vip : public PlayedScreens {};

TEST_F(Vip, ShowsTheWayToTheNextLevel) {
    Money& money = Profile<Money>();
    money.SetVipPoints(40);
    ASSERT_TRUE(money.HasVipBadge());
    ScreenStack::Instance().OpenMain("VipScene");
    EXPECT_EQ(Play("wait VipScene\nrun 0.5\nexpect VipScene/Progress 40/60\n"), "");
    Rewards::Give(BaseItem(0, 5, int(ItemType::VipPoint)), true, "test");  // a late payment
    EXPECT_EQ(Play("run 0.5\nexpect VipScene/Progress 45/60\n"), "");
    EXPECT_FALSE(money.HasVipBadge()) << "the level was shown";
}

TEST_F(Vip, EndsAtTheHighestLevel) {
    Profile<Money>().SetVipPoints(5000);
    ScreenStack::Instance().OpenMain("VipScene");
    EXPECT_EQ(Play("wait VipScene\nrun 0.5\ngone VipScene/Next 0\nexpect VipScene/Progress As good as it gets\n"), "");
    ScreenStack::Instance().OpenMain("ShopScene");
    EXPECT_EQ(Play("wait ShopScene\nrun 0.5\nexpect ShopScene/Progress 5000\n"), "");
}
