#pragma once
#include "../played_screens.h"
#include "../videos/short_videos.h"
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

enum class Road { FINE, NOBODY, BAD_GATEWAY, GARBAGE, HALF, LOST_ANSWER, LATE, KILLED };
inline constexpr std::pair<Road, const char*> kRoads[] = {
    {Road::FINE, "nothing goes wrong"},
    {Road::NOBODY, "nobody is there"},
    {Road::BAD_GATEWAY, "a gateway without a server"},
    {Road::GARBAGE, "the answer is garbage"},
    {Road::HALF, "half of the answer"},
    {Road::LOST_ANSWER, "the answer gets lost"},
    {Road::LATE, "the answer comes when nobody waits any more"},
    {Road::KILLED, "the game is killed before the answer"},
};

// The server itself, and what becomes of its answers.
struct Wire {
    Wire(const json& settings, const std::string& folder)
        : server(settings.dump(), folder + "/server.db", [this] { return Now(); }) {}
    int64_t Now() const { return GameServer::SystemClock() + untilNoon + days * kDay + minutes * 60'000; }
    static constexpr int64_t kDay = 86'400'000;
    const int64_t untilNoon = kDay / 2 - GameServer::SystemClock() % kDay;  // no test runs into the next day
    std::atomic<int> days = 0;                                              // since the test began
    std::atomic<int> minutes = 0;
    std::atomic<int> requests = 0;
    std::atomic<Road> road = Road::FINE;
    std::atomic<int> held = 0, released = 0;                       // answers that come late
    std::function<void(const Request&, const Response&)> handled;  // by the server, whatever becomes of his answer
    GameServer server;
};
struct RoughTransport : Transport {
    explicit RoughTransport(const std::shared_ptr<Wire>& wire)
        : Transport(1, [wire](const Request& request, const std::stop_token& stop) -> Response {
              const Road road = wire->road;
              ++wire->requests;
              if (road == Road::NOBODY) return {0, ""};
              if (road == Road::BAD_GATEWAY) return {502, R"({"error":"busy"})"};
              Response response = wire->server.Handle(request);
              if (wire->handled) wire->handled(request, response);
              if (road == Road::GARBAGE) response.body = "\x01\x7f?";
              if (road == Road::HALF) response.body.resize(response.body.size() / 2);
              if (road == Road::LOST_ANSWER) return {0, ""};
              if (road < Road::LATE) return response;
              ++wire->held;
              while (wire->road == road && !stop.stop_requested()) std::this_thread::sleep_for(1ms);
              ++wire->released;
              return road == Road::KILLED ? Response{0, ""} : response;
          }) {}
};

class RoughRoad : public PlayedScreens {
protected:
    RoughRoad() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        const int64_t now = GameServer::SystemClock() / 1000;
        settings["cup"]["1"]["4"] = now - now % 86400;  // the first season has begun today
        settings["giftCodes"][0]["until"] = now * 2;
        wire = std::make_shared<Wire>(settings, folder);
    }
    ~RoughRoad() override {
        GameClient::Close();
        BackupClient::Use(nullptr);
        GameClock::Reset();
        wire.reset();
        std::filesystem::remove_all(folder);
    }

    // A new player, whom the server knows by his name.
    void Meet() {
        GameClient::Close();
        device = std::make_unique<Settings>();
        Open();
        UserInfo& user = Profile<UserInfo>();
        user.name = "Willow" + std::to_string(++players), user.country = "us";
        Profile<Money>().SetGem(1000);
        user.SaveSoon(), Profile<Money>().SaveSoon();
        GameClient::CreatePOST("player/update-info", {{"name", user.name}, {"country", "us"}, {"language", "en"}}, {});
        EnterCup();
    }
    // Everything that is not stored begins anew.
    void Open(Road road = Road::FINE) {
        PlayerProfile::Forget(), CloudCopy::Forget();
        GameClock::Reset(), CupService::Reset(), VersionCheck::Reset();
        AdService::current = std::make_unique<ShortVideos>();
        wire->road = road;
        const json& keys = settings["keys"];
        GameClient::Open({.transport = std::make_unique<RoughTransport>(wire),
                          .clientKey = keys["client"],
                          .passphrase = keys["passphrase"],
                          .password = keys["password"],
                          .salt = keys["salt"],
                          .giftCodeKey = keys["giftCode"]});
        BackupClient::Use(std::make_unique<ServerBackupClient>());
        ServerConnection::AskForTime();
        if (road < Road::LATE) GameClient::DeliverAll(5s);
    }
    void EnterCup() {
        CupService& cup = CupService::Instance();
        cup.FetchRules([&cup](int, bool canBePlayed) {
            EXPECT_TRUE(canBePlayed);
            cup.FetchPlayer([](int status) { EXPECT_EQ(status, 200); });
        });
        GameClient::DeliverAll(5s);
    }

    static void SpendEnergy() {
        CupService& cup = CupService::Instance();
        ASSERT_GT(cup.Player().energy, 0);
        while (cup.Player().energy > 0) {
            cup.BeginBattle([](const std::string& refusal) { ASSERT_EQ(refusal, ""); });
            GameClient::DeliverAll(5s);
        }
    }

    std::string Walk(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        const auto frame = [this](float seconds) {
            wire->road >= Road::LATE ? GameClient::Deliver() : GameClient::DeliverAll(1s);
            program.Frame(seconds);
        };
        Driver driver(frame, [](const std::string&) { return true; });
        return driver.Run(in, out) ? "" : out.str();
    }

    bool ReadsSomething() {
        for (int i = 0; i < 20; ++i) {
            for (const char* words : {"NotifyPopupScene", "RequirePopupScene", "NotifyRequireLargePopupScene"})
                if (ScreenStack::Instance().IsSceneActive(words)) return true;
            Walk("run 0.1\n");
        }
        return false;
    }

    void Restart(int day) {
        saver->CheckAndSaveData();
        GameClient::Close();
        wire->days = day;
        Open();
        EnterCup();
    }

    // Whatever he wants goes wrong in this way; then the road is good again.
    void Suffer(Road road, const std::string& script) {
        wire->road = road;
        EXPECT_EQ(Walk(script), "");
        Survive(road);
    }
    void Survive(Road road, bool isAwaited = true) {
        if (road == Road::KILLED) {
            saver->CheckAndSaveData();
            GameClient::Close();
            Open();
        }
        constexpr double kLongerThanAnyVeil = 30;
        World::Get().clock.realNow += kLongerThanAnyVeil;
        EXPECT_EQ(Walk("run 0.1\n"), "");
        EXPECT_FALSE(ScreenStack::Instance().IsShowLoading());
        EXPECT_TRUE(!isAwaited || road == Road::FINE || road == Road::KILLED || ReadsSomething());
        wire->road = Road::FINE;
        ServerConnection::AskForTime();  // as it does by itself every other second while nobody answers
        ScreenStack::Instance().OpenMain("MainMenu");
        EXPECT_EQ(Walk("run 1\n"), "");
    }

    const std::string folder = testing::TempDir() + "road_" + std::to_string(getpid());
    json settings = json::parse(std::ifstream(CONTENT "/server.json"));
    int players = 0;
    std::unique_ptr<Settings> device;
    std::shared_ptr<Wire> wire;
};
