#pragma once
#include "../played_screens.h"
#include "../videos/instant_videos.h"
#include "base/game_clock.h"
#include "base/online/game_client.h"
#include "base/online/server_backup_client.h"
#include "base/online/server_connection.h"
#include "features/cup/cup_service.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/version_check.h"
#include "player/user_info.h"
#include "screens/screen_stack.h"
#include "services/server/game_server.h"

#include <fstream>

using namespace std::chrono_literals;

enum class NetworkFault { NONE, NO_SERVER, BAD_GATEWAY, GARBAGE, HALF_RESPONSE, LOST_RESPONSE, LATE, GAME_KILLED };
inline constexpr std::pair<NetworkFault, const char*> kNetworkFaults[] = {
    {NetworkFault::NONE, "nothing goes wrong"},
    {NetworkFault::NO_SERVER, "the server is down"},
    {NetworkFault::BAD_GATEWAY, "a gateway without a server"},
    {NetworkFault::GARBAGE, "the answer is garbage"},
    {NetworkFault::HALF_RESPONSE, "half of the answer"},
    {NetworkFault::LOST_RESPONSE, "the answer gets lost"},
    {NetworkFault::LATE, "the answer comes after the timeout"},
    {NetworkFault::GAME_KILLED, "the game is killed before the answer"},
};

// The real server, behind a network with a selectable fault.
struct FaultyNetwork {
    FaultyNetwork(const json& settings, const std::string& folder)
        : server(settings.dump(), folder + "/server.db", [this] { return Now(); }) {}
    int64_t Now() const { return GameServer::SystemClock() + untilNoon + days * kDay + minutes * 60'000; }
    static constexpr int64_t kDay = 86'400'000;
    const int64_t untilNoon = kDay / 2 - GameServer::SystemClock() % kDay;  // so that no test runs into the next day
    std::atomic<int> days = 0;                                              // since the test began
    std::atomic<int> minutes = 0;
    std::atomic<int> requests = 0;
    std::atomic<NetworkFault> fault = NetworkFault::NONE;
    std::atomic<int> heldResponses = 0, releasedResponses = 0;       // responses that come late
    std::function<void(const Request&, const Response&)> onHandled;  // after each request, even if the reply is lost
    GameServer server;
};
struct FaultyTransport : Transport {
    explicit FaultyTransport(const std::shared_ptr<FaultyNetwork>& network)
        : Transport(1, [network](const Request& request, const std::stop_token& stop) -> Response {
              const NetworkFault fault = network->fault;
              ++network->requests;
              if (fault == NetworkFault::NO_SERVER) return {0, ""};
              if (fault == NetworkFault::BAD_GATEWAY) return {502, R"({"error":"busy"})"};
              Response response = network->server.Handle(request);
              if (network->onHandled) network->onHandled(request, response);
              if (fault == NetworkFault::GARBAGE) response.body = "\x01\x7f?";
              if (fault == NetworkFault::HALF_RESPONSE) response.body.resize(response.body.size() / 2);
              if (fault == NetworkFault::LOST_RESPONSE) return {0, ""};
              if (fault < NetworkFault::LATE) return response;
              ++network->heldResponses;
              while (network->fault == fault && !stop.stop_requested()) std::this_thread::sleep_for(1ms);
              ++network->releasedResponses;
              return fault == NetworkFault::GAME_KILLED ? Response{0, ""} : response;
          }) {}
};

class NetworkFaults : public PlayedScreens {
protected:
    NetworkFaults() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        const int64_t now = GameServer::SystemClock() / 1000;
        settings["cup"]["1"]["4"] = now - now % 86400;  // the first season has begun today
        settings["giftCodes"][0]["until"] = now * 2;
        network = std::make_shared<FaultyNetwork>(settings, folder);
    }
    ~NetworkFaults() override {
        GameClient::Close();
        BackupClient::SetInstance(nullptr);
        GameClock::Reset();
        network.reset();
        std::filesystem::remove_all(folder);
    }

    // A new player, whose name the server knows.
    void CreatePlayer() {
        GameClient::Close();
        device = std::make_unique<LocalStorage>();
        OpenGame();
        UserInfo& user = Profile<UserInfo>();
        user.name = "Willow" + std::to_string(++playerCount), user.country = "us";
        Profile<Money>().SetGems(1000);
        user.SaveSoon(), Profile<Money>().SaveSoon();
        GameClient::SendPost("player/update-info", {{"name", user.name}, {"country", "us"}, {"language", "en"}}, {});
        EnterCup();
    }
    // Starts the game. Everything that is not stored begins anew.
    void OpenGame(NetworkFault fault = NetworkFault::NONE) {
        PlayerProfile::Unload(), CloudCopy::Reset();
        GameClock::Reset(), CupService::Reset(), VersionCheck::Reset();
        AdService::current = std::make_unique<InstantVideos>();
        network->fault = fault;
        const json& keys = settings["keys"];
        GameClient::Open({.transport = std::make_unique<FaultyTransport>(network),
                          .clientKey = keys["client"],
                          .passphrase = keys["passphrase"],
                          .password = keys["password"],
                          .salt = keys["salt"],
                          .giftCodeKey = keys["giftCode"],
                          .isEmbedded = isServerEmbedded,
                          .host = host});
        BackupClient::SetInstance(std::make_unique<ServerBackupClient>());
        ServerConnection::RequestTime();
        if (fault < NetworkFault::LATE) GameClient::WaitForReplies(5s);
    }
    void EnterCup() {
        CupService& cup = CupService::Instance();
        cup.FetchRules([&cup](int, bool canBePlayed) {
            EXPECT_TRUE(canBePlayed);
            cup.FetchPlayer([](int status) { EXPECT_EQ(status, 200); });
        });
        GameClient::WaitForReplies(5s);
    }

    static void SpendEnergy() {
        CupService& cup = CupService::Instance();
        ASSERT_GT(cup.Player().energy, 0);
        while (cup.Player().energy > 0) {
            cup.BeginBattle([](const std::string& refusal) { ASSERT_EQ(refusal, ""); });
            GameClient::WaitForReplies(5s);
        }
    }

    std::string PlayOnline(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        const auto frame = [this](float seconds) {
            network->fault >= NetworkFault::LATE ? GameClient::RunCallbacks() : GameClient::WaitForReplies(1s);
            program.RunFrame(seconds);
        };
        ScriptRunner driver(frame, [](const std::string&) { return true; });
        return driver.Run(in, out) ? "" : out.str();
    }

    bool WaitForNotice() {
        for (int i = 0; i < 20; ++i) {
            for (const char* scene : {"NotifyPopupScene", "RequirePopupScene", "NotifyRequireLargePopupScene"})
                if (ScreenStack::Instance().IsScreenActive(scene)) return true;
            PlayOnline("run 0.1\n");
        }
        return false;
    }

    void Restart(int day) {
        saver->SaveMarked();
        GameClient::Close();
        network->days = day;
        OpenGame();
        EnterCup();
    }

    // Plays the script with this fault, and then expects the game to recover without it.
    void PlayWithFault(NetworkFault fault, const std::string& script) {
        network->fault = fault;
        EXPECT_EQ(PlayOnline(script), "");
        ExpectRecovery(fault);
    }
    void ExpectRecovery(NetworkFault fault, bool isAwaited = true) {
        if (fault == NetworkFault::GAME_KILLED) {
            saver->SaveMarked();
            GameClient::Close();
            OpenGame();
        }
        constexpr double kLongerThanAnyOverlay = 30;
        World::Get().clock.realNow += kLongerThanAnyOverlay;
        EXPECT_EQ(PlayOnline("run 0.1\n"), "");
        EXPECT_FALSE(ScreenStack::Instance().IsLoadingShown());
        EXPECT_TRUE(!isAwaited || fault == NetworkFault::NONE || fault == NetworkFault::GAME_KILLED || WaitForNotice());
        network->fault = NetworkFault::NONE;
        ServerConnection::RequestTime();  // as the game does while the server does not answer
        ScreenStack::Instance().OpenMain("MainMenu");
        EXPECT_EQ(PlayOnline("run 1\n"), "");
    }

    const std::string folder = testing::TempDir() + "road_" + std::to_string(getpid());
    json settings = json::parse(std::ifstream(CONTENT "/server.json"));
    std::string host;  // of the server
    bool isServerEmbedded = false;
    int playerCount = 0;
    std::unique_ptr<LocalStorage> device;
    std::shared_ptr<FaultyNetwork> network;
};
