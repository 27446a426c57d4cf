#include "features/offers/starter_pack.h"
#include "features/worldmap/hub_hooks.h"
#include "instant_store.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class BeginnersOffers : public PayingPlayer {};

TEST_F(BeginnersOffers, TheFirstPurchaseBringsAHeroOnce) {
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nwait RewardGiftPopupScene\n"), "");
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(6));
    Restart();
    Profile<Progress>().heroes[6].SetUnlocked(false);
    ScreenStack::Instance().PopUp("FirstIAPScene");
    ASSERT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\nrun 0.5\n"), "");
    EXPECT_FALSE(Profile<Progress>().IsHeroUnlocked(6));
}

TEST_F(BeginnersOffers, TheStarterPacksHourBeginsWhenItsButtonIsVisible) {
    const StarterPack& offer = Profile<StarterPack>();
    HubHooks::RefreshAll();
    for (int map = 0; map < 3; ++map) {
        Profile<Progress>().maps[map].stars = 3;
        HubHooks::RefreshAll();
    }
    EXPECT_LT(offer.SecondsLeft(), 0) << "its button is not visible yet";
    Profile<Progress>().maps[3].stars = 3;
    HubHooks::RefreshAll();
    EXPECT_NEAR(offer.SecondsLeft(), 3600, 5);
}

TEST_F(BeginnersOffers, OneStarterPackClosesTheOthers) {
    StarterPack& offer = Profile<StarterPack>();
    offer.DetermineEligibility();
    Profile<Progress>().maps[2].stars = 1;
    offer.StartTimer();
    ASSERT_TRUE(offer.CanOpen());
    ScreenStack::Instance().PopUp("StarterPackScene");
    ASSERT_EQ(Play("wait StarterPackScene\nrun 0.5\ntap Offer_0/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\n"
                   "gone RewardGiftPopupScene 5\n"),
              "");
    EXPECT_FALSE(Profile<StarterPack>().CanOpen());
    const float gems = Profile<Money>().Gems();
    Play("tap Offer_1/Buy\nrun 0.5\n");
    EXPECT_EQ(Profile<Money>().Gems(), gems);
}
