#include "server_connection.h"

#include "base/app_events.h"
#include "base/build_settings.h"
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
    AppEvents::pause.Add<&ServerConnection::OnPause>(this);
    Timer::Resumed.Add<&ServerConnection::OnWake>(this);
    GameClient::Forbidden.Add<&ServerConnection::OnForbidden>(this);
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
    if (std::exchange(s_isNeeded, false)) m_nextRetry = m_retryDelay = 0;
    // Send one poll at a time, since more would delay the player's requests.
    const double next = GameClient::IsOnline() ? m_nextPoll : m_nextRetry;
    if (!m_isPolling && World::Get().clock.realNow > next) Poll();
}

void ServerConnection::OnPause(bool isPaused) {
    if (!isPaused) RetryNow();
}

void ServerConnection::OnWake() {
    m_retryDelay = 0;  // the first polls may fail, since a phone needs some seconds to find its network again
    Poll();
}

// The server refuses requests with another time than its own. So fetch its time again.
void ServerConnection::OnForbidden() { m_nextPoll = std::min(m_nextPoll, m_earliestPoll); }

void ServerConnection::Poll() {
    m_isPolling = true;
    RequestTime(WhileAlive(this, [this](bool isSynced, const std::string&) {
        if (!isSynced) return FinishPoll(false);
        EventSchedule::Fetch(WhileAlive(this, [this](bool isKnown) { FinishPoll(isKnown); }));
    }));
}

void ServerConnection::FinishPoll(bool isComplete) {
    // In seconds. An hour is enough once the events are loaded, since the list includes the next day. While the server
    // is offline, the pauses grow, so that a phone with bad reception can switch off its radio.
    constexpr double kFirstRetryDelay = 2, kShortDelay = 30, kLongDelay = 3600;
    const double now = World::Get().clock.realNow;
    const bool isOnline = GameClient::IsOnline();
    m_isPolling = false;
    m_retryDelay = isOnline ? 0 : std::clamp(2 * m_retryDelay, kFirstRetryDelay, kShortDelay);
    m_nextRetry = now + m_retryDelay;
    m_earliestPoll = now + kShortDelay;
    // Once any other request has been answered, poll at once.
    m_nextPoll = isOnline ? now + (isComplete ? kLongDelay : kShortDelay) : 0;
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
                const DateTime time = GameClock::FromMilliseconds(region.at("timeInMiliseconds"));
                country = region.at("countryCode");
                // Developers choose the game's date themselves.
                GameClock::Instance().SetServerTime(BuildSettings::Instance().isTest ? GameClock::DeviceNow() : time,
                                                    true);
                GameClient::SetServerTime(GameClock::ToSeconds(time));
                isSynced = true;
            }
        } catch (const nlohmann::json::exception& error) {
            Log::Error(std::string("[Server] Its time cannot be read: ") + error.what());
        }
        if (callback) callback(isSynced, country);
    });
}
