#include "screens/server_time.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "player/ads_data.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "screens/screen_stack.h"
#include "toy_server.h"

namespace {
// Somebody who began without a network, with a clock of his own.
class ServerTime : public PlayedScreens {
protected:
    ServerTime() { ToyServer::Open(answers); }
    ~ServerTime() override { GameClient::Close(), GameClock::Reset(), GameClock::deviceIsAhead = {}; }
    void KnowTime() {
        const nlohmann::json region = {{"timeInMiliseconds", GameClock::ToMilliseconds(now)}, {"countryCode", "de"}};
        (*answers)["region"] = {200, DataEncryption("password", "salt").Encrypt(region.dump())};
    }
    std::string PlayOnline(const std::string& script) {
        GameClient::DeliverAll(std::chrono::seconds(5));
        return Play(script);
    }
    const DateTime now = GameClock::DeviceNow();
    std::shared_ptr<Answers> answers = std::make_shared<Answers>();
};
}  // namespace

TEST_F(ServerTime, BeginsNothingForWhomNobodyAnsweredInTime) {
    KnowTime();
    int begun = 0;
    WithServerTime([&] { ++begun; });
    EXPECT_EQ(Play("run 16\nwait NotifyPopupScene\n"), "") << "he reads why";
    ScreenStack::Instance().ShowLoading(0, 20);  // of something else
    GameClient::DeliverAll(std::chrono::seconds(5));
    EXPECT_EQ(begun, 0);
    EXPECT_TRUE(ScreenStack::Instance().IsShowLoading());
    ScreenStack::Instance().HideLoading();
    WithServerTime([&] { ++begun; });
    EXPECT_EQ(begun, 1) << "it is known by now";
}

TEST_F(ServerTime, IsAskedForBeforeAnythingTimedIsGiven) {
    struct Case {
        std::string screen, wish;
    };
    ScreenStack::Instance().OpenMain("QuestScene");
    for (const auto& [screen, wish] :
         {Case{"CrystalMinePopUp", "tap Collect\n"}, {"DailyCheckInScene", "tap Take\n"}, {"DailyFortune", ""}}) {
        GameClock::Reset();
        answers->clear();
        ScreenStack::Instance().AddScreen(screen);
        ASSERT_EQ(Play("wait " + screen + "\nrun 0.5\n" + wish), "");
        EXPECT_EQ(PlayOnline("wait NotifyPopupScene\nrun 4\ngone RewardGiftPopupScene\n"), "") << screen;
        KnowTime();
        if (wish.empty()) ScreenStack::Instance().AddScreen(screen);
        ASSERT_EQ(Play("run 0.5\n" + wish), "");
        if (wish.empty()) {
            EXPECT_EQ(PlayOnline("wait DailyFortune\nrun 0.5\ntap Spin\n"), "");
        }
        EXPECT_EQ(PlayOnline("wait RewardGiftPopupScene 9\nrun 0.5\nback\nrun 1\nback\nrun 1\n"), "") << screen;
    }
}

// He is on yesterday's side of midnight until somebody looks at the clock.
TEST_F(ServerTime, BeginsTheDayOnWhichSomethingIsTaken) {
    GameClock::Instance().Setup(now, true);
    PlayerProfile::Instance().RefreshData();
    Daily& daily = Profile<Daily>();
    daily.fortune.wonToday = {4};  // leads to another wheel
    GameClock::Reset();
    GameClock::Instance().Setup(now + std::chrono::days(1), true);
    WithServerTime([&] { daily.fortune.isFreeSpinUsed = true; });
    PlayerProfile::Instance().RefreshData();
    EXPECT_TRUE(daily.fortune.isFreeSpinUsed) << "one a day";
}
