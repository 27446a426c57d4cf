#include "../played_screens.h"
#include "base/online/event_schedule.h"
#include "base/online/server_connection.h"
#include "base/timer.h"
#include "design/remote_values.h"
#include "fake_server.h"
#include "features/quests/unclaimed_gifts.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "screens/screen_stack.h"

// A closed laptop stops without a pause event, and no frame counts the hours. When the laptop wakes, the game must show
// the present day.
TEST_F(PlayedScreens, ShowThePresentDayWhenTheDeviceWakes) {
    const auto answers = std::make_shared<CannedResponses>();
    const auto tell = [&](DateTime now, int event) {
        (*answers)["region"] = FakeServer::TimeResponse(now);
        const json run = {{"0", "run"}, {"1", event}, {"4", 0}, {"5", GameClock::ToSeconds(now) + 9999}};
        (*answers)["event/get"] = {200, json::array({run}).dump()};
        (*answers)["config"] = {200, json{{"reward_ad_divide", event}}.dump()};
    };
    const auto frames = [&] {
        for (int i = 0; i < 5; ++i) GameClient::WaitForReplies(std::chrono::seconds(5)), program.RunFrame(0.1f);
    };
    const DateTime evening = std::chrono::sys_days(std::chrono::year(2027) / 6 / 7) - std::chrono::hours(3);  // Sunday
    tell(evening, 35);
    FakeServer::Connect(answers);
    Node& services = Node::Make("Server");
    services.Add<Timer>(), services.Add<ServerConnection>();
    ScreenStack::Instance().OpenMain("WorldMap");
    frames();
    ASSERT_TRUE(EventSchedule::FindRunning(35));
    const int64_t today = GameClock::Instance().NowInDays();
    Profile<DailyState>().trialHero.received = 1;
    Profile<AdsData>().SetAncientCoinWatched();

    Profile<UnclaimedGifts>().Add({std::make_shared<BaseItem>(0, 8, int(ItemType::Gem))});
    EXPECT_FALSE(ScreenStack::Instance().IsScreenActive("RewardGiftPopupScene"));

    GameClock::synced.Clear();
    GameClock::Reset();
    GameClock::Instance().SetServerTime(evening + std::chrono::hours(9), true);
    tell(evening + std::chrono::hours(9), 38);
    frames();
    EXPECT_EQ(GameClock::Instance().NowInDays(), today + 1);
    EXPECT_EQ(Profile<DailyState>().trialHero.received, 0) << "the new day has begun";
    EXPECT_TRUE(Profile<AdsData>().CanWatchAncientCoinAd()) << "a new week has begun";
    EXPECT_TRUE(EventSchedule::FindRunning(38));
    EXPECT_EQ(RemoteValues::Instance().GetIntValue("reward_ad_divide"), 38) << "the configuration is new, too";
    EXPECT_TRUE(ScreenStack::Instance().IsScreenActive("RewardGiftPopupScene")) << "as after a start";
    services.Destroy();
}
