#include "analytics_upload.h"

#include "analytics_log.h"
#include "base/app_events.h"
#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/game_client.h"
#include "base/online/wire/data_encryption.h"
#include "battle/rules/battle_rewards.h"

#include <nlohmann/json.hpp>

REGISTER_COMPONENT(AnalyticsUpload)

static constexpr std::string_view kPrefix = "statistics/", kWaiting = "/waiting", kBatch = "/batch";
static constexpr const char* kRefusedDayKey = "statistics_refused_day";
static constexpr size_t kMaxWaiting = 1 << 16;  // some fifty battles without a connection
static constexpr size_t kMaxBatch = 12000;      // the server accepts a little more
static constexpr double kPause = 60, kMaxPause = 3600;

static int64_t ServerDay() { return GameClient::ServerTime() / GameClock::DAY_SECONDS; }

void AnalyticsUpload::OnCreate() {
    AnalyticsLog::Forbidden.Add<&AnalyticsUpload::OnForbidden>(this);
    const GameClient::Endpoint* endpoint = GameClient::GetEndpoint();
    if (!endpoint || endpoint->isEmbedded || BuildSettings::Instance().isTest) return;
    m_key = std::string(kPrefix) + endpoint->host;
    m_waiting = LocalStorage::Get().GetString(m_key + std::string(kWaiting));
    m_batch = LocalStorage::Get().GetString(m_key + std::string(kBatch));
    KestAnalytics::EventLogged.Add<&AnalyticsUpload::OnLogged>(this);
    KestAnalytics::PropertySet.Add<&AnalyticsUpload::OnPropertySet>(this);
    BattleRewards::Granted.Add<&AnalyticsUpload::OnBattleOver>(this);
    AppEvents::pause.Add<&AnalyticsUpload::OnPause>(this);
    AppEvents::quit.Add<&AnalyticsUpload::Store>(this);
    Start(Working());
}

void AnalyticsUpload::OnLogged(const std::string& name, const KestAnalytics::Details& details) {
    if (!AnalyticsLog::MaySend()) return;
    nlohmann::json event = {{"time", GameClient::ServerTime()}, {"name", name}, {"details", nlohmann::json::object()}};
    for (const auto& [key, value] : details)
        std::visit([&, &name = key](const auto& plain) { event["details"][name] = plain; }, value);
    const std::string line = event.dump() + "\n";
    if (m_waiting.size() + line.size() > kMaxWaiting) return;
    m_waiting += line;
    m_isStored = false;
}

void AnalyticsUpload::OnForbidden() {
    m_sending.request_stop();
    m_sending = std::stop_source(std::nostopstate);
    m_waiting.clear();
    m_batch.clear();
    m_isStored = true;
    for (const std::string& key : LocalStorage::Get().KeysWithPrefix(kPrefix)) LocalStorage::Get().Delete(key);
}

Routine AnalyticsUpload::Working() {
    constexpr float kInterval = 10;
    for (;;) {
        co_await RealSeconds(kInterval);
        Store();
        Send();
    }
}

// Players who lose may leave for good. Their last battle is the one that the server's owner wants to know about.
void AnalyticsUpload::OnBattleOver(const BattleResult&) {
    if (m_pause == 0) m_nextSend = 0;
    Send();
}

void AnalyticsUpload::Store() {
    if (std::exchange(m_isStored, true)) return;
    LocalStorage::Get().Write({{m_key + std::string(kWaiting), m_waiting}, {m_key + std::string(kBatch), m_batch}});
}

void AnalyticsUpload::Send() {
    const bool isSending = m_sending.stop_possible();
    if (isSending || World::Get().clock.realNow < m_nextSend || !GameClient::IsOnline() ||
        LocalStorage::Get().GetLong(kRefusedDayKey) == ServerDay())
        return;
    if (m_batch.empty()) {
        const size_t end = m_waiting.size() > kMaxBatch ? m_waiting.rfind('\n', kMaxBatch) + 1 : m_waiting.size();
        m_batch = m_waiting.substr(0, end);
        m_waiting.erase(0, end);
        if (m_batch.empty()) return;
        m_isStored = false;
    }
    Store();
    m_sending = std::stop_source();
    Request request{"POST", "statistics/add", {}, {{"request_id", HashHelper::HashSHA256(m_batch)}}, m_batch};
    request.cancelled = m_sending.get_token();
    GameClient::Send(std::move(request), GameClient::Headers::SECURED,
                     WhileAlive(this, [this](const Response& response) { HandleReply(response.status); }));
}

void AnalyticsUpload::HandleReply(int status) {
    const double now = World::Get().clock.realNow;
    m_sending = std::stop_source(std::nostopstate);
    // The server would refuse a faulty batch again.
    if (status == HttpStatus::OK || status == HttpStatus::BAD_REQUEST || status == HttpStatus::TOO_LARGE) {
        m_batch.clear();
        m_isStored = false;
        Store();
        m_pause = 0;
        m_nextSend = m_waiting.size() > kMaxBatch ? now : now + kPause;
        return;
    }
    if (status == HttpStatus::TOO_MANY_REQUESTS) LocalStorage::Get().SetLong(kRefusedDayKey, ServerDay());
    m_pause = std::clamp(2 * m_pause, kPause, kMaxPause);
    m_nextSend = now + m_pause;
}
