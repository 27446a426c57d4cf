#include "server_connection.h"

#include "base/game_clock.h"
#include "base/launch.h"
#include "base/log.h"
#include "base/timer.h"
#include "error_reports.h"
#include "event_list.h"
#include "game_client.h"
#include "wire/outside_json.h"

#include <nlohmann/json.hpp>

REGISTER_COMPONENT(ServerConnection)

using std::chrono::milliseconds;

void ServerConnection::OnCreate() {
    GameClient::Open();
    ErrorReports::Begin();
    Timer::Woke.Add<&ServerConnection::Ask>(this);
    Ask();
    // Most answers are there before the first picture: then nothing on it has to be corrected.
    constexpr milliseconds kPatience(200);
    GameClient::DeliverAll(kPatience);
}

void ServerConnection::OnDestroy() { GameClient::Close(); }

void ServerConnection::OnUpdate() {
    // A script plays the same way each time, however busy the machine is, and does not run away from a real server.
    constexpr milliseconds kLongest(1000);
    const GameClient::Road* road = GameClient::GetRoad();
    if (!road) return;
    ErrorReports::Send();
    if ((road->isInside || Launch::Get().fast) && !Launch::Get().drive.empty()) GameClient::DeliverAll(kLongest);
    else GameClient::Deliver();
    // A silent server is looked for at once: nobody is told that he is gone when he is back. But one look at a time, or
    // they would stand before what the player wants.
    const double next = GameClient::IsOnline() ? m_asksAgain : m_looksAgain;
    if (!m_isAsking && World::Get().clock.realNow > next) Ask();
}

void ServerConnection::Ask() {
    constexpr double kAtOnce = 2, kSoon = 30, kLater = 3600;  // seconds; the list holds the next day's events, too
    m_isAsking = true;
    m_looksAgain = World::Get().clock.realNow + kAtOnce, m_asksAgain = World::Get().clock.realNow + kSoon;
    AskForTime(WhileAlive(this, [this](bool isSynced, const std::string&) {
        m_isAsking = false;
        if (isSynced)
            EventList::Fetch(WhileAlive(this, [this](bool isKnown) {
                if (isKnown) m_asksAgain = World::Get().clock.realNow + kLater;
            }));
    }));
}

void ServerConnection::AskForTime(std::function<void(bool, const std::string&)> callback) {
    GameClient::Send({"GET", "region", {}, {}, ""}, GameClient::Headers::NONE, [callback](const Response& response) {
        std::string country = "us";
        bool isSynced = false;
        const GameClient::Road* road = GameClient::GetRoad();
        const auto plain = response.status == 200 && road
                               ? DataEncryption(road->password, road->salt).Decrypt(response.body)
                               : std::nullopt;
        try {
            if (plain) {
                const auto region = OutsideJson::Read(*plain);
                const int64_t time = region.at("timeInMiliseconds");
                country = region.at("countryCode");
                GameClock::Instance().Setup(GameClock::ToDateTimeFromMilliseconds(time), true);
                isSynced = true;
            }
        } catch (const nlohmann::json::exception& error) {
            Log::Error(std::string("[Server] Its time cannot be read: ") + error.what());
        }
        if (callback) callback(isSynced, country);
    });
}
