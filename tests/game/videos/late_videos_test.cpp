// Videos that come so slowly that the player has gone on without them.
#include "../played_screens.h"
#include "base/game_clock.h"
#include "base/online/backup_client.h"
#include "features/cup/cup_form_scene.h"
#include "features/mine/crystal_mine_scene.h"
#include "features/offers/triggered_offers.h"
#include "features/runes/rune_chest_scene.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "screens/screen_stack.h"
#include "screens/shop_visit.h"
#include "slow_videos.h"

namespace {
class LateVideos : public PlayedScreens {
protected:
    LateVideos() {
        GameClock::Instance().Setup(GameClock::Instance().Now(), true);
        AdService::current = std::make_unique<SlowVideos>();
        BackupClient::Use(std::make_unique<FileBackupClient>(""));  // online
    }
    ~LateVideos() override {
        AdService::current.reset();
        BackupClient::Use(nullptr);
    }
    static AdService::Answer Last() { return static_cast<SlowVideos&>(*AdService::current).asked.back(); }
    void Arrive() {
        Last()(AdService::FINISHED);
        EXPECT_EQ(Play("run 0.5\n"), "");
    }
    template<class T>
    static T& Shown(const char* scene) {
        return dynamic_cast<T&>(*ScreenStack::Instance().GetController(scene));
    }
};
}  // namespace

TEST_F(LateVideos, DoubleTheCrystalsThatWereFetchedMeanwhile) {
    const float before = Profile<Money>().Crystal();
    ScreenStack::Instance().AddScreen("CrystalMinePopUp");
    ASSERT_EQ(Play("wait CrystalMinePopUp\nrun 0.5\n"), "");
    Shown<CrystalMineScene>("CrystalMinePopUp").CollectDouble();
    ASSERT_EQ(Play("run 20\ntap Collect\nwait RewardGiftPopupScene\n"), "");
    EXPECT_EQ(Profile<Money>().Crystal(), before + 12);
    Arrive();
    EXPECT_EQ(Profile<Money>().Crystal(), before + 24);
}

TEST_F(LateVideos, BringRunesToWhoHasLeftTheChest) {
    RuneBag& bag = Profile<Accessory>().Runes();
    bag.limitNumber = 30;
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    ScreenStack::Instance().PopUp(OpenedChest{RuneChests::ONE, false, {}});
    ASSERT_EQ(Play("wait OneRuneScene/Take 6\nrun 0.3\n"), "");
    Shown<RuneChestScene>("OneRuneScene").retry->Watch();
    ASSERT_EQ(Play("run 20\nback\ngone OneRuneScene 5\n"), "");
    EXPECT_EQ(bag.NumberBagCurrent(), 1);
    Arrive();
    EXPECT_EQ(bag.NumberBagCurrent(), 2);
}

TEST_F(LateVideos, BringRunesToWhoHasLeftTheShop) {
    Profile<Accessory>().Runes().limitNumber = 30;
    ScreenStack::Instance().OpenMain("VipScene");
    ScreenStack::Instance().AddScreen(ShopVisit{2});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap OneRune/Video\nrun 20\nback\ngone ShopScene 5\n"), "");
    Arrive();
    EXPECT_EQ(Profile<Accessory>().Runes().NumberBagCurrent(), 1);
}

TEST_F(LateVideos, BringTheOneGiftOfAnOfferOnce) {
    Profile<TriggeredOffers>().maps.Open(5);
    const float before = Profile<Money>().Gem();
    ScreenStack::Instance().AddScreen("OneTimeOfferScene");
    const std::string watch = "wait OneTimeOfferScene/Offer_0/Video 5\nrun 1.5\ntap Offer_0/Video\nrun 18\n";
    ASSERT_EQ(Play(watch), "");
    const auto first = Last();
    ASSERT_EQ(Play(watch), "");
    Arrive();
    const float gems = Profile<Money>().Gem();
    EXPECT_GT(gems, before);
    first(AdService::FINISHED);
    EXPECT_EQ(Play("wait NotifyPopupScene 5\n"), "") << "he reads why";
    EXPECT_EQ(Profile<Money>().Gem(), gems);
}

TEST_F(LateVideos, TakeNoStrengthThatWasTrainedMeanwhile) {
    CupForm& form = Profile<CupForm>();
    form.DrawHeroes(-1), form.DrawStat();
    ScreenStack::Instance().PopUp("TournamentHeroBuffScene");
    ASSERT_EQ(Play("wait TournamentHeroBuffScene 5\nrun 0.5\n"), "");
    Shown<CupFormScene>("TournamentHeroBuffScene").video->Watch();
    ASSERT_EQ(Play("run 20\n"), "");
    form.Train();
    Arrive();
    EXPECT_EQ(form.Level(), 2);
    Shown<CupFormScene>("TournamentHeroBuffScene").video->Watch();
    Arrive();
    EXPECT_EQ(form.Level(), 1) << "that one came in time";
}
