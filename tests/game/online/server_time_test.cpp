#include "screens/server_time.h"
#include "../played_screens.h"
#include "base/build_settings.h"
#include "base/random.h"
#include "fake_server.h"
#include "features/runes/free_chest.h"
#include "features/runes/rune_chests.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "screens/connection_overlay.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"

namespace {
// A player who started without a network, with the device's own time.
class ServerTime : public PlayedScreens {
protected:
    ServerTime() { FakeServer::Connect(responses); }
    ~ServerTime() override { GameClient::Close(), GameClock::Reset(), GameClock::deviceOffset = {}; }
    void SetServerTime() { (*responses)["region"] = FakeServer::TimeResponse(GameClock::DeviceNow()); }
    std::string PlayOnline(const std::string& script) {
        GameClient::WaitForReplies(std::chrono::seconds(5));
        return Play(script);
    }
    std::shared_ptr<CannedResponses> responses = std::make_shared<CannedResponses>();
};
}  // namespace

TEST_F(ServerTime, BeginsNothingAfterATimeout) {
    SetServerTime();
    int begun = 0;
    RunWithServerTime([&] { ++begun; });
    EXPECT_EQ(Play("run 16\nwait NotifyPopupScene\n"), "") << "a notice says why";
    ScreenStack::Instance().ShowLoading(0, 20);  // for another operation
    GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_EQ(begun, 0);
    EXPECT_TRUE(ScreenStack::Instance().IsLoadingShown());
    ScreenStack::Instance().HideLoading();
    RunWithServerTime([&] { ++begun; });
    EXPECT_EQ(begun, 1) << "the time is known by now";
}

TEST_F(ServerTime, ConnectButtonsCallBackOnceItIsKnown) {
    ConnectButtonUI& button = Node::Make("button").Add<ConnectButtonUI>();
    std::vector<bool> calls;
    button.SetData([&](bool isSynced) { calls.push_back(isSynced); });
    button.OnClickConnectBtn();
    EXPECT_EQ(PlayOnline("wait NotifyPopupScene\n"), "") << "no answer";
    EXPECT_EQ(calls, std::vector<bool>());
    SetServerTime();
    button.OnClickConnectBtn();
    GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_EQ(calls, std::vector{true});
    button.OnClickConnectBtn();
    EXPECT_EQ(calls, (std::vector{true, true})) << "at once";
}

TEST_F(ServerTime, LeavesDevelopersTheirDate) {
    for (const bool isTest : {false, true}) {
        BuildSettings::Instance().isTest = isTest;
        GameClock::Reset();
        SetServerTime();
        GameClock::deviceOffset += std::chrono::days(10);
        RunWithServerTime([] {});
        GameClient::WaitForReplies(std::chrono::seconds(5));
        ASSERT_TRUE(GameClock::Instance().IsSynced());
        EXPECT_EQ(GameClock::DeviceNow() - GameClock::Instance().Now() < std::chrono::days(1), isTest);
    }
}

// The server refuses requests with another time than its own.
TEST_F(ServerTime, IsSentWithRequestsEvenIfDevelopersChooseTheDate) {
    (*responses)["region"] = FakeServer::TimeResponse(GameClock::FromSeconds(5000));
    BuildSettings::Instance().isTest = true;
    RunWithServerTime([] {});
    GameClient::WaitForReplies(std::chrono::seconds(5));
    GameClient::SendGet("event/get", {}, {});
    GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_NEAR(std::stod(FakeServer::lastRequest.Header("time")), 5000, 10);
}

TEST_F(ServerTime, IsRequestedBeforeTimedGifts) {
    struct Case {
        std::string screen, taps;
    };
    ScreenStack::Instance().OpenMain("QuestScene");
    for (const auto& [screen, taps] :
         {Case{"CrystalMinePopUp", "tap Collect\n"}, {"DailyCheckInScene", "tap Take\n"}, {"DailyFortune", ""}}) {
        GameClock::Reset();
        responses->clear();
        ScreenStack::Instance().AddScreen(screen);
        ASSERT_EQ(Play("run 1\n" + taps), "");  // the wheel does not even appear
        EXPECT_EQ(PlayOnline("wait NotifyPopupScene\nrun 4\ngone RewardGiftPopupScene\n"), "") << screen;
        SetServerTime();
        if (taps.empty()) ScreenStack::Instance().AddScreen(screen);
        ASSERT_EQ(Play("run 0.5\n" + taps), "");
        if (taps.empty()) {
            EXPECT_EQ(PlayOnline("wait DailyFortune\nrun 0.5\n"), "");
            Random::Seed(2);  // avoids the field that leads to the large wheel
            EXPECT_EQ(Play("tap Spin\n"), "");
        }
        EXPECT_EQ(PlayOnline("wait RewardGiftPopupScene 9\nrun 0.5\nback\nrun 1\nback\nrun 1\n"), "") << screen;
    }
}

// The server's time arrives when the player takes the chest. Then the chest has a price that the player has not seen.
TEST_F(ServerTime, NeitherGivesNorSellsAChestThatOnlySeemedFree) {
    Profile<Money>().SetCrystals(1000), Profile<Money>().SetRuneKeys(0);
    Profile<FreeChest>().StartCooldown();
    SetServerTime();  // only now, since the server's time must not lie before the moment at which the chest was taken
    GameClock::deviceOffset += std::chrono::hours(5);
    ASSERT_TRUE(RuneChests::IsFree(RuneChests::ONE));
    ScreenStack::Instance().OpenMain(ShopSceneParams{2});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap RuneShop/OpenOne\n"), "");
    EXPECT_EQ(PlayOnline("run 1\nexpect RuneShop/OpenOne/Price 20\ntap RuneShop/OpenOne\nrun 1\n"), "");
    EXPECT_EQ(Profile<Money>().Crystals(), 980) << "after the price was shown";
    EXPECT_EQ(RuneChests::UnclaimedRunes().size(), 1u);
}

// Midnight has passed, but the game notices it only when it looks at the clock.
TEST_F(ServerTime, BeginsANewDayBeforeGivingSomething) {
    const DateTime now = GameClock::DeviceNow();
    GameClock::Instance().SetServerTime(now, true);
    PlayerProfile::Instance().RefreshData();
    DailyState& daily = Profile<DailyState>();
    daily.fortune.wonToday = {4};  // removes the field that leads to the large wheel
    GameClock::Reset();
    GameClock::Instance().SetServerTime(now + std::chrono::days(1), true);
    RunWithServerTime([&] { daily.fortune.isFreeSpinUsed = true; });
    PlayerProfile::Instance().RefreshData();
    EXPECT_TRUE(daily.fortune.isFreeSpinUsed) << "one a day";
}
