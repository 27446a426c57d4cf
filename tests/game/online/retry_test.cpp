#include "../played_screens.h"
#include "base/app_events.h"
#include "base/online/game_client.h"
#include "base/online/server_connection.h"
#include "base/timer.h"
#include "screens/screen_stack.h"

#include <atomic>

// With bad reception a phone must be able to switch off its radio, but a player who needs the server must not wait.
TEST_F(PlayedScreens, AskASilentServerRarelyUntilThePlayerNeedsIt) {
    const auto requests = std::make_shared<std::atomic<int>>(0);
    struct SilentServer : Transport {  // only answers requests for "config"
        explicit SilentServer(const std::shared_ptr<std::atomic<int>>& count)
            : Transport(1, [count](const Request& request, const std::stop_token&) {
                  ++*count;
                  return Response{request.path == "config" ? 200 : 0, "{}"};
              }) {}
    };
    GameClient::Endpoint endpoint;
    endpoint.transport = std::make_unique<SilentServer>(requests);
    GameClient::Open(std::move(endpoint));
    Node& connection = Node::Make("Connection");
    const auto countRequests = [&](double seconds, const std::function<void()>& act = {}) {
        *requests = 0;
        if (act) act();
        for (const double end = World::Get().clock.realNow + seconds; World::Get().clock.realNow < end;) {
            program.RunFrame(0.25f);
            GameClient::WaitForReplies(std::chrono::seconds(5));
        }
        return requests->load();
    };
    const std::pair<const char*, std::function<void()>> needs[] = {
        {"the game starts", [&] { connection.Add<ServerConnection>(); }},
        {"the player opens a screen", [] { ScreenStack::Instance().AddScreen("QuestScene"); }},
        {"the player returns to the game", [] { AppEvents::pause.Raise(false); }},
        {"the device wakes", [] { Timer::Resumed.Raise(); }},
    };
    for (const auto& [reason, need] : needs) {
        EXPECT_GE(countRequests(1, need), 1) << reason;
        EXPECT_GE(countRequests(10), 2) << reason;
        countRequests(50);
        EXPECT_EQ(countRequests(60), 2) << reason;
    }
    EXPECT_EQ(countRequests(1, [] { GameClient::SendGet("config", {}, {}); }), 2) << "the server may be back";
    connection.Destroy();
    GameClient::Close();
}
