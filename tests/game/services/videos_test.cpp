#include "../played_screens.h"
#include "base/ad_service.h"
#include "player/ads_data.h"
#include "player/reward_utils.h"
#include "screens/ads_manager.h"

namespace {
// Answers when the test says so.
struct StubService : AdService {
    bool CanShow(AdsPlacementType) const override { return hasVideo; }
    void Show(AdsPlacementType, const Answer& given) override { answer = given; }
    bool IsRemote() const override { return false; }
    bool hasVideo = true;
    Answer answer;
};

class Videos : public PlayedScreens {
protected:
    Videos() { AdService::current = std::make_unique<StubService>(); }
    ~Videos() override { AdService::current.reset(); }
    StubService& Service() { return static_cast<StubService&>(*AdService::current); }
    void Ask(AdsPlacementType placement = AdsPlacementType::SHOP_GEM) {
        AdsManager::Show(placement, [this](bool isWatched) { answers.push_back(isWatched); });
    }
    void Run() {
        for (int i = 0; i < 3; ++i) program.Frame(1 / 60.0f);
    }
    std::vector<bool> answers;
};
}  // namespace

TEST_F(Videos, AWholeOneIsAnsweredOnceAndCounted) {
    Ask();
    Ask();  // the second of two taps
    EXPECT_EQ(answers, (std::vector{false}));
    const auto answer = Service().answer;
    answer(AdService::FINISHED);
    answer(AdService::FINISHED);
    Run();
    EXPECT_EQ(answers, (std::vector{false, true}));
    EXPECT_EQ(Profile<AdsData>().GetCurrAdsInDay(AdsPlacementType::SHOP_GEM), 1);
    EXPECT_FALSE(AdsManager::CanShow(AdsPlacementType::SHOP_GEM)) << "one a day";
    Ask();
    Run();
    EXPECT_EQ(answers.size(), 3u);
    EXPECT_FALSE(answers.back());
    Profile<AdsData>().OnNewDay();
    EXPECT_TRUE(AdsManager::CanShow(AdsPlacementType::SHOP_GEM));
}

TEST_F(Videos, NothingIsCountedWithoutAWholeOne) {
    Ask();
    Service().answer(AdService::SKIPPED);
    Run();
    Service().hasVideo = false;
    Ask();
    Run();
    EXPECT_EQ(answers, (std::vector{false, false}));
    EXPECT_EQ(Profile<AdsData>().GetCurrAdsInDay(AdsPlacementType::SHOP_GEM), 0);
}

TEST_F(Videos, WhoBoughtThemAwayGetsHisGiftsWithinTheLimits) {
    Service().hasVideo = false;
    RewardUtils::AddData(BaseItem(0, 1, int(ItemType::RemoveAd)), true, "test");
    Restart();
    Ask();
    EXPECT_TRUE(answers.empty()) << "whoever asks is ready for the answer only later";
    Run();
    Ask();
    Run();
    EXPECT_EQ(answers, (std::vector{true, false}));
}

TEST_F(Videos, OnesOwnRunsToItsEndOrGivesNothing) {
    Instantiate(*World::Get().templates.Get("Services"), nullptr);
    Ask();
    EXPECT_EQ(Play("wait Video/Close\nrun 2\ntap Video/Close\nwait NotifyPopupScene\ngone Video"), "");
    EXPECT_EQ(answers, (std::vector{false}));
    World::Get().clock.scale = 0;  // as below the result of a battle
    Ask();
    EXPECT_EQ(Play("wait Video/Close\nrun 9\ngone Video\nrun 0.1"), "");
    EXPECT_EQ(answers, (std::vector{false, true}));
}
