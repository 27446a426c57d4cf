#include "../played_screens.h"
#include "../shop/instant_store.h"
#include "base/ad_service.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/backup_client.h"
#include "design/remote_values.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/worldmap/hub_hooks.h"
#include "features/worldmap/team_choice.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"
#include "screens/video_ads.h"

#include <nlohmann/json.hpp>

#include <set>

namespace {
// A video service that answers when the test says so.
struct StubService : AdService {
    bool CanShow(AdsPlacementType) const override { return hasVideo; }
    void Show(AdsPlacementType, const Callback& given) override { answer = given; }
    bool IsRemote() const override { return isRemote; }
    bool hasVideo = true, isRemote = false;
    Callback answer;
};

class Videos : public PlayedScreens {
protected:
    Videos() { AdService::current = std::make_unique<StubService>(); }
    ~Videos() override { AdService::current.reset(); }
    StubService& Service() { return static_cast<StubService&>(*AdService::current); }
    void ShowVideo(AdsPlacementType placement = AdsPlacementType::SHOP_GEM) {
        VideoAds::Show(placement, [this](bool isWatched) { results.push_back(isWatched); });
    }
    void Run() {
        for (int i = 0; i < 3; ++i) program.RunFrame(1 / 60.0f);
    }
    std::vector<bool> results;
};
}  // namespace

TEST_F(Videos, CompleteVideosAreCountedOnce) {
    ShowVideo();
    ShowVideo();  // the second tap of a double tap
    EXPECT_EQ(results, (std::vector{false}));
    const auto answer = Service().answer;
    answer(AdService::FINISHED);
    answer(AdService::FINISHED);
    Run();
    EXPECT_EQ(results, (std::vector{false, true}));
    EXPECT_EQ(Profile<AdsData>().WatchedToday(AdsPlacementType::SHOP_GEM), 1);
    EXPECT_FALSE(VideoAds::CanShow(AdsPlacementType::SHOP_GEM)) << "one a day";
    ShowVideo();
    Run();
    EXPECT_EQ(results.size(), 3u);
    EXPECT_FALSE(results.back());
    Profile<AdsData>().OnNewDay();
    EXPECT_TRUE(VideoAds::CanShow(AdsPlacementType::SHOP_GEM));
}

// Some maps on Hell forbid power items.
TEST_F(Videos, BringPowerItemsOnlyForBattlesThatAllowThem) {
    for (const int map : {4, 5}) {
        Profile<Progress>().GetMap(map)->stars = ConfigMap::MaxNightmareStars;
        ScreenStack::Instance().PopUp(TeamChoice{{.mapId = map}, {}});
        EXPECT_EQ(Play("wait SelectHeroScene/Video\nrun 0.5\ntap SelectHeroScene/Mode_2\nrun 0.5\n" +
                       std::string(map == 5 ? "gone" : "wait") + " SelectHeroScene/Video 0.1\n" +
                       "tap SelectHeroScene/Mode_0\nwait SelectHeroScene/Video 1\nback\ngone SelectHeroScene\n"),
                  "")
            << map;
    }
}

TEST_F(Videos, IncompleteVideosAreNotCounted) {
    ShowVideo();
    Service().answer(AdService::SKIPPED);
    Run();
    Service().hasVideo = false;
    ShowVideo();
    Run();
    EXPECT_EQ(results, (std::vector{false, false}));
    EXPECT_EQ(Profile<AdsData>().WatchedToday(AdsPlacementType::SHOP_GEM), 0);
}

TEST_F(Videos, PlayersWithoutAdsGetTheGiftsWithinTheLimits) {
    Service().hasVideo = false;
    Rewards::Give(BaseItem(0, 1, int(ItemType::RemoveAd)), true, "test");
    Restart();
    ShowVideo();
    EXPECT_TRUE(results.empty()) << "the callback must not run before Show has returned";
    Run();
    ShowVideo();
    Run();
    EXPECT_EQ(results, (std::vector{true, false}));
    Service().isRemote = true;
    ShowVideo(AdsPlacementType::SHOP_CRYSTAL);
    Run();
    EXPECT_EQ(results, (std::vector{true, false, false})) << "offline this player gets no gift either";
}

TEST_F(Videos, ButtonsSayThatPlayersWithoutAdsNeedNotWatch) {
    for (const std::string label : {"Watch", "Free"}) {
        ScreenStack::Instance().OpenMain("RewardVideoScene");
        EXPECT_EQ(Play("wait RewardVideoScene/Watch_0\nexpect Watch_0/Label " + label), "");
        ScreenStack::Instance().OpenMain("MainMenu");
        EXPECT_EQ(Play("gone RewardVideoScene"), "");
        Profile<AdsData>().RemoveAds();
    }
}

TEST_F(Videos, NamesOfGoodsSpeakOfNoVideoToPlayersWithoutAds) {
    const auto expectNames = [this](const std::string& gems, const std::string& crystals) {
        for (const auto& [tab, expected] : {std::pair(0, "Item_5/Name " + gems), {1, "Item_6/Name " + crystals}}) {
            ScreenStack::Instance().OpenMain(ShopSceneParams{tab});
            EXPECT_EQ(Play("wait ShopScene\nexpect " + expected), "");
            ScreenStack::Instance().OpenMain("MainMenu");
            EXPECT_EQ(Play("gone ShopScene"), "");
        }
    };
    expectNames("Gems for a Video", "Crystals for a Video");
    Profile<AdsData>().RemoveAds();
    expectNames("Gems", "Crystals");
}

TEST_F(Videos, BringTheGoodsOfTheShop) {
    const Money& money = Profile<Money>();
    for (const auto& [tab, card, balance] : {std::tuple(0, "Item_5", &Money::Gems), {1, "Item_6", &Money::Crystals}}) {
        const float before = (money.*balance)();
        ScreenStack::Instance().OpenMain(ShopSceneParams{tab});
        ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap " + std::string(card) + "/Video\nrun 0.1\n"), "");
        Service().answer(AdService::FINISHED);
        EXPECT_EQ(Play("wait RewardGiftPopupScene\n"), "") << card;
        EXPECT_GT((money.*balance)(), before) << card;
        ScreenStack::Instance().OpenMain("MainMenu");
        EXPECT_EQ(Play("gone ShopScene"), "");
    }
}

TEST_F(Videos, BuiltInVideosRewardOnlyCompleteViews) {
    Instantiate(*World::Get().templates.Get("Services"), nullptr);
    ShowVideo();
    EXPECT_EQ(Play("wait Video/Close\nrun 2\ntap Video/Close\nwait NotifyPopupScene\ngone Video"), "");
    EXPECT_EQ(results, (std::vector{false}));
    World::Get().clock.scale = 0;  // as below the result of a battle, where time stands still
    ShowVideo();
    EXPECT_EQ(Play("wait Video/Close\nrun 9\ngone Video\nrun 0.1"), "");
    EXPECT_EQ(results, (std::vector{false, true}));
}

TEST_F(Videos, ANetworkThatNeverAnswersDoesNotHoldTheGame) {
    Service().isRemote = true;
    ShowVideo();
    Run();
    EXPECT_EQ(results, (std::vector{false})) << "offline";
    BackupClient::SetInstance(std::make_unique<FileBackupClient>(""));  // counts as online
    World::Get().clock.scale = 0;  // as below the result of a battle, where time stands still
    ShowVideo();
    EXPECT_EQ(Play("run 1\n"), "");
    EXPECT_TRUE(ScreenStack::Instance().IsLoadingShown());
    EXPECT_EQ(Play("run 15\n"), "");
    EXPECT_FALSE(ScreenStack::Instance().IsLoadingShown());
    EXPECT_EQ(results, (std::vector{false, false}));
    EXPECT_EQ(Profile<AdsData>().WatchedToday(AdsPlacementType::SHOP_GEM), 0);
    const auto late = Service().answer;
    late(AdService::FINISHED);
    late(AdService::FINISHED);
    Run();
    EXPECT_EQ(results, (std::vector{false, false, true})) << "the player has watched it, however slowly it came";
    EXPECT_EQ(Profile<AdsData>().WatchedToday(AdsPlacementType::SHOP_GEM), 1);
    BackupClient::SetInstance(nullptr);
}

TEST_F(Videos, DailyVideosUnlockGiftsStepByStep) {
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    ScreenStack::Instance().AddScreen("RewardVideoScene");
    const std::string waits = "run 1.1\n";
    ASSERT_EQ(Play("wait RewardVideoScene/Watch_0\n" + waits + "tap Watch_0\n"), "");
    Service().answer(AdService::FINISHED);
    ASSERT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene\ngone Step_0/Watch_0\n" +
                   waits + "tap Watch_1\n"),
              "");
    Service().answer(AdService::FINISHED);
    ASSERT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene\n" + waits + "tap Watch_2\n"),
              "");
    Service().answer(AdService::FINISHED);
    Run();
    EXPECT_EQ(Play("expect Step_2/Count 1/2\n"), "");
    Restart();  // keeps the first of two videos
    ScreenStack::Instance().OpenMain("RewardVideoScene");
    ASSERT_EQ(Play("run 1\nexpect Step_2/Count 1/2\ntap Watch_2\n"), "");
    Service().answer(AdService::FINISHED);
    ASSERT_EQ(Play("wait RewardGiftPopupScene\n"), "");
    EXPECT_FALSE(Profile<DailyState>().ads.CanReward());
}

TEST_F(Videos, APackWithTwoHeroesReplacesOneOfThemButNotItsGift) {
    Instantiate(*World::Get().templates.Get("Services"), nullptr);
    PaymentService::current = std::make_unique<InstantStore>();
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    for (const char* ending : {"closed", "bought", "closed on the next day"}) {
        SCOPED_TRACE(ending);
        ScreenStack::Instance().OpenMain("MainMenu");
        EXPECT_EQ(Play("gone RewardVideoScene\nrun 1\n"), "");
        PlayerProfile::Unload();
        const LocalStorage newDevice;
        LocalStorage::Get().SetInt(AutoOfferLimiter::kPlayTimeKey, 1800);
        Profile<Progress>().maps[25].stars = 1;  // gems could buy both heroes
        ScreenStack::Instance().AddScreen("RewardVideoScene");
        EXPECT_EQ(Play("wait RewardVideoScene/Watch_0\nrun 1.1\ntap Watch_0\nwait PackForVideoScene\nrun 0.5\n"), "");
        if (std::string(ending) == "closed on the next day") {
            const DateTime now = GameClock::Instance().Now();
            GameClock::Reset();
            GameClock::Instance().SetServerTime(now + std::chrono::days(1), true);
            HubHooks::RefreshAll();
        }
        if (std::string(ending) == "bought")
            EXPECT_EQ(Play("tap PackForVideoScene/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\nrun 1\n"), "");
        else EXPECT_EQ(Play("tap PackForVideoScene/Close\n"), "");
        EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene\nrun 1.1\n"
                       "tap Watch_1\nwait Video\n"),
                  "");
        PlayerProfile::Unload();
    }
    PaymentService::current.reset();
}

TEST_F(Videos, TheBoxOfTheNextDailyGiftRattles) {
    ScreenStack::Instance().AddScreen("RewardVideoScene");
    ASSERT_EQ(Play("wait RewardVideoScene/Watch_0\n"), "");
    std::set<std::string> rattling;
    for (int i = 0; i < 30; ++i) {
        program.RunFrame(0.1f);
        for (const Node* step : World::Get().Root().Find("RewardVideoScene")->Find("Steps")->Children())
            if (step->Find("Box")->LocalAngle() != 0) rattling.insert(step->name);
    }
    EXPECT_EQ(rattling, std::set<std::string>{"Step_0"});
}

TEST_F(Videos, GiveTheUsualGiftsForAnUnknownVariant) {
    RemoteValues::Instance().Parse(R"({"ads_reward_video_index": 9})");
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    ScreenStack::Instance().AddScreen("RewardVideoScene");
    ASSERT_EQ(Play("wait RewardVideoScene/Watch_0\nrun 1.1\ntap Watch_0\n"), "");
    Service().answer(AdService::FINISHED);
    EXPECT_EQ(Play("wait RewardGiftPopupScene\n"), "");
}

TEST(DailyAds, TakesOverADayOfThreeVideos) {
    DailyAds today;
    SavedFields::Read(nlohmann::json::parse(R"({"0": 1})"), today);
    today.UpgradeOldSave({1, 1, 2}, false);
    EXPECT_EQ((std::vector{today.Watched(0), today.Watched(1), today.Watched(2)}), (std::vector{1, 1, 0}));
    today.CountVideo(2), today.CountVideo(2);
    EXPECT_FALSE(today.CanReward());
}
