// Tests videos that come so slowly that the player has gone on without them.
#include "../played_screens.h"
#include "base/game_clock.h"
#include "base/online/backup_client.h"
#include "features/cup/cup_hero_boost_scene.h"
#include "features/mine/crystal_mine_scene.h"
#include "features/offers/triggered_offers.h"
#include "features/runes/rune_chest_scene.h"
#include "features/shop/shop_tabs.h"
#include "manual_videos.h"
#include "player/ads_data.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"

namespace {
class LateVideos : public PlayedScreens {
protected:
    LateVideos() {
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        AdService::current = std::make_unique<ManualVideos>();
        BackupClient::SetInstance(std::make_unique<FileBackupClient>(""));  // counts as online
    }
    ~LateVideos() override {
        AdService::current.reset();
        BackupClient::SetInstance(nullptr);
    }
    static AdService::Callback LastCallback() {
        return static_cast<ManualVideos&>(*AdService::current).pendingCallbacks.back();
    }
    void FinishVideo() {
        LastCallback()(AdService::FINISHED);
        EXPECT_EQ(Play("run 0.5\n"), "");
    }
    template<class T>
    static T& GetScreen(const char* scene) {
        return dynamic_cast<T&>(*ScreenStack::Instance().FindScreen(scene));
    }
};
}  // namespace

TEST_F(LateVideos, DoubleCrystalsThatWereCollectedMeanwhile) {
    const float before = Profile<Money>().Crystals();
    ScreenStack::Instance().AddScreen("CrystalMinePopUp");
    ASSERT_EQ(Play("wait CrystalMinePopUp\nrun 0.5\n"), "");
    GetScreen<CrystalMineScene>("CrystalMinePopUp").CollectDouble();
    ASSERT_EQ(Play("run 20\ntap Collect\nwait RewardGiftPopupScene\n"), "");
    EXPECT_EQ(Profile<Money>().Crystals(), before + 12);
    FinishVideo();
    EXPECT_EQ(Profile<Money>().Crystals(), before + 24);
}

TEST_F(LateVideos, BringRunesAfterTheChestWasClosed) {
    RuneBag& bag = Profile<HeroEquipment>().Runes();
    bag.capacity = 30;
    ASSERT_TRUE(RuneChests::Buy(RuneChests::ONE));
    ScreenStack::Instance().PopUp(OpenedChest{RuneChests::ONE, false, {}});
    ASSERT_EQ(Play("wait OneRuneScene/Take 6\nrun 0.3\n"), "");
    GetScreen<RuneChestScene>("OneRuneScene").reroll->Watch();
    ASSERT_EQ(Play("run 20\nback\ngone OneRuneScene 5\n"), "");
    EXPECT_EQ(bag.CountRunes(), 1);
    FinishVideo();
    EXPECT_EQ(bag.CountRunes(), 2);
}

TEST_F(LateVideos, BringRunesAfterTheShopWasLeft) {
    Profile<HeroEquipment>().Runes().capacity = 30;
    ScreenStack::Instance().OpenMain("VipScene");
    ScreenStack::Instance().AddScreen(ShopSceneParams{2});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap OneRune/Video\nrun 20\nback\ngone ShopScene 5\n"), "");
    FinishVideo();
    EXPECT_EQ(Profile<HeroEquipment>().Runes().CountRunes(), 1);
}

TEST_F(LateVideos, BringTheOneGiftOfAnOfferOnce) {
    Profile<TriggeredOffers>().oneTimeOffers.Open(5);
    const float before = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("OneTimeOfferScene");
    const std::string watch = "wait OneTimeOfferScene/Offer_0/Video 5\nrun 1.5\ntap Offer_0/Video\nrun 18\n";
    ASSERT_EQ(Play(watch), "");
    const auto first = LastCallback();
    ASSERT_EQ(Play(watch), "");
    FinishVideo();
    const float gems = Profile<Money>().Gems();
    EXPECT_GT(gems, before);
    first(AdService::FINISHED);
    EXPECT_EQ(Play("wait NotifyPopupScene 5\n"), "") << "a notice says why";
    EXPECT_EQ(Profile<Money>().Gems(), gems);
}

TEST_F(LateVideos, BringTheWeeksCoinsOnce) {
    ScreenStack::Instance().OpenMain("VipScene");
    ScreenStack::Instance().AddScreen(ShopSceneParams{int(ShopTab::ANCIENT_COINS)});
    const std::string watch = "wait CoinPageGoods/Video 5\nrun 1.5\ntap CoinPageGoods/Video\nrun 18\n";
    ASSERT_EQ(Play(watch), "");
    const auto first = LastCallback();
    ASSERT_EQ(Play(watch), "");
    FinishVideo();
    const int coins = Profile<Money>().AncientCoins();
    EXPECT_GT(coins, 0);
    Profile<AdsData>().OnNewDay();  // the device has slept
    first(AdService::FINISHED);
    EXPECT_EQ(Play("wait NotifyPopupScene 5\n"), "");
    EXPECT_EQ(Profile<Money>().AncientCoins(), coins);
}

TEST_F(LateVideos, KeepTrainingThatWasBoughtMeanwhile) {
    CupHeroBoost& form = Profile<CupHeroBoost>();
    form.RollHeroes(-1), form.RollStat();
    ScreenStack::Instance().PopUp("TournamentHeroBuffScene");
    ASSERT_EQ(Play("wait TournamentHeroBuffScene 5\nrun 0.5\n"), "");
    GetScreen<CupHeroBoostScene>("TournamentHeroBuffScene").video->Watch();
    ASSERT_EQ(Play("run 20\n"), "");
    form.Train();
    FinishVideo();
    EXPECT_EQ(form.Level(), 2);
    GetScreen<CupHeroBoostScene>("TournamentHeroBuffScene").video->Watch();
    FinishVideo();
    EXPECT_EQ(form.Level(), 1) << "that one came in time";
}
