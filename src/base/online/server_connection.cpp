#include "server_connection.h"

#include "base/game_clock.h"
#include "base/launch_options.h"
#include "base/log.h"
#include "base/timer.h"
#include "error_reports.h"
#include "event_schedule.h"
#include "game_client.h"
#include "wire/untrusted_json.h"

#include <nlohmann/json.hpp>

REGISTER_COMPONENT(ServerConnection)

using std::chrono::milliseconds;

void ServerConnection::OnCreate() {
    GameClient::Open();
    ErrorReports::Begin();
    Timer::Resumed.Add<&ServerConnection::Poll>(this);
    Poll();
    // Wait briefly for the answers, so that the first frame usually shows the right data.
    constexpr milliseconds kStartTimeout(200);
    GameClient::WaitForReplies(kStartTimeout);
}

void ServerConnection::OnDestroy() { GameClient::Close(); }

void ServerConnection::OnUpdate() {
    // In each frame of a scripted run, wait for all replies, so that the run is repeatable on a busy machine. With a
    // remote server, only fast runs do so.
    constexpr milliseconds kMaxWait(1000);
    const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
    if (!endpoint) return;
    ErrorReports::Send();
    if ((endpoint->isEmbedded || LaunchOptions::Get().fast) && !LaunchOptions::Get().tapScript.empty())
        GameClient::WaitForReplies(kMaxWait);
    else GameClient::RunCallbacks();
    // While the server is offline, retry often, to notice soon when it is back. Send one poll at a time, since more
    // would delay the player's requests.
    const double next = GameClient::IsOnline() ? m_nextPoll : m_nextRetry;
    if (!m_isPolling && World::Get().clock.realNow > next) Poll();
}

void ServerConnection::Poll() {
    // In seconds. An hour is enough once the events are loaded, since the list includes the next day.
    constexpr double kRetryDelay = 2, kShortDelay = 30, kLongDelay = 3600;
    m_isPolling = true;
    m_nextRetry = World::Get().clock.realNow + kRetryDelay;
    m_nextPoll = World::Get().clock.realNow + kShortDelay;
    RequestTime(WhileAlive(this, [this](bool isSynced, const std::string&) {
        m_isPolling = false;
        if (isSynced)
            EventSchedule::Fetch(WhileAlive(this, [this](bool isKnown) {
                if (isKnown) m_nextPoll = World::Get().clock.realNow + kLongDelay;
            }));
    }));
}

void ServerConnection::RequestTime(std::function<void(bool, const std::string&)> callback) {
    GameClient::Send({"GET", "region", {}, {}, ""}, GameClient::Headers::NONE, [callback](const Response& response) {
        std::string country = "us";
        bool isSynced = false;
        const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
        const auto plain = response.status == HttpStatus::OK && endpoint
                               ? DataEncryption(endpoint->password, endpoint->salt).Decrypt(response.body)
                               : std::nullopt;
        try {
            if (plain) {
                const auto region = UntrustedJson::Parse(*plain);
                const int64_t time = region.at("timeInMiliseconds");
                country = region.at("countryCode");
                GameClock::Instance().SetServerTime(GameClock::FromMilliseconds(time), true);
                isSynced = true;
            }
        } catch (const nlohmann::json::exception& error) {
            Log::Error(std::string("[Server] Its time cannot be read: ") + error.what());
        }
        if (callback) callback(isSynced, country);
    });
}
