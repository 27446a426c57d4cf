#include "../shop/instant_store.h"
#include "base/types/item_type.h"
#include "features/events/long_watch/long_watch_tables.h"
#include "features/events/long_watch/star_track.h"
#include "features/passes/track_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class LongWatch : public PayingPlayer {
protected:
    LongWatch() {
        for (int map = 0; map < 2; ++map) Profile<Progress>().GetMap(map)->stars = 3;
        HubHooks::RefreshAll();
    }
    static LongWatchData& Data() { return Profile<LongWatchData>(); }
    static float Gems() { return Profile<Money>().Gems(); }
    StarTrack stars{StarType::NORMAL};
    const std::string closeReward = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
};

TEST_F(LongWatch, PaysForStars) {
    EXPECT_EQ(stars.UnclaimedSlots().size(), 2u);
    EXPECT_EQ(Purchases::GiftsOf(*longWatchPasses[0])[0]->quantity, 1) << "one pass, though its row says 104";
    const float gems = Gems(), crystals = Profile<Money>().Crystals();
    ScreenStack::Instance().AddScreen("GreatWarEventScene");
    ASSERT_EQ(Play("wait GreatWarEventScene\nrun 0.5\ntap ClaimAll\n" + closeReward), "");
    EXPECT_EQ(Gems(), gems + 8);
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 8);
    ASSERT_EQ(Play("tap Unlock\nrun 0.3\ntap Pass/Buy\n" + closeReward), "");
    EXPECT_TRUE(Data().HasPass());
    EXPECT_EQ(stars.UnclaimedSlots().size(), 2u);
    EXPECT_EQ(Profile<Money>().VipPoints(), 100) << "once";
    ASSERT_EQ(Play("run 3\ntap Tab_4\nrun 0.3\ntap Buy_0\nwait SelectedRuneScene\n"), "");
}

TEST_F(LongWatch, OffersNoPassWithoutAStore) {
    PaymentService::current.reset();
    ScreenStack::Instance().AddScreen("GreatWarEventScene");
    EXPECT_EQ(Play("wait GreatWarEventScene\nrun 0.5\ngone Tab_3 0.1\ntap Tab_4\nrun 0.3\nwait Packs/Buy_0 0.1\n"), "");
}

TEST_F(LongWatch, NamesTheGiftsForAllStarsAndSendsToTheNextBattle) {
    ScreenStack::Instance().OpenMain("WorldMap");
    ScreenStack::Instance().AddScreen("GreatWarEventScene");
    ASSERT_EQ(Play("wait GreatWarEventScene\nrun 0.5\ntap Free_120\nwait NotifyRequirePopupScene\nrun 0.5\nback\n"
                   "gone NotifyRequirePopupScene 5\ntap Free_9\n"
                   "gone GreatWarEventScene 3\nwait SelectHeroScene\n"),
              "");
}

TEST_F(LongWatch, OpensAtTheLastTabUnlessAGiftWaits) {
    for (int map = 0; map < 30; ++map) Profile<Progress>().GetMap(map)->stars = 3;
    ScreenStack::Instance().AddScreen("GreatWarEventScene");
    ASSERT_EQ(Play("wait GreatWarEventScene\nrun 0.5\ntap Tab_1\nrun 0.3\n"), "");
    ScreenStack::Instance().ReopenMain();
    ASSERT_EQ(Play("run 0.5\ntap Track_0/ClaimAll\n" + closeReward), "");
    ScreenStack::Instance().ReopenMain();
    ASSERT_EQ(Play("run 0.5\nwait Track_0 0.1\n"), "");
    EXPECT_GT(World::Get().Root().Find("Track_0")->Get<TrackUI>()->scrollView->Offset().x, 0)
        << "the next gift is seen";
    ASSERT_EQ(Play("tap Tab_1\nrun 0.3\n"), "");
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("run 0.5\nwait Track_1 0.1\n"), "");
}
