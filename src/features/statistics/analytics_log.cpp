#include "analytics_log.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/launch_options.h"
#include "base/local_storage.h"
#include "base/log.h"

#include <filesystem>
#include <fstream>

REGISTER_COMPONENT(AnalyticsLog)

static constexpr const char* kAllowedKey = "statistics_allowed";
enum { FORBIDDEN, FILE_ONLY, ALLOWED };  // FILE_ONLY: agreed when the question did not mention a server

bool AnalyticsLog::IsAllowed() { return LocalStorage::Get().GetInt(kAllowedKey) != FORBIDDEN; }
bool AnalyticsLog::MaySend() { return LocalStorage::Get().GetInt(kAllowedKey) == ALLOWED; }
std::string AnalyticsLog::FilePath() { return LaunchOptions::Get().DataFolder() + "statistics.txt"; }

void AnalyticsLog::SetAllowed(bool isAllowed) {
    const LocalStorage::Transaction transaction;
    LocalStorage::Get().SetInt(kAllowedKey, isAllowed ? ALLOWED : FORBIDDEN);
    if (isAllowed) return;
    std::error_code ignored;
    for (const std::string& path : {FilePath(), FilePath() + ".old"}) std::filesystem::remove(path, ignored);
    Forbidden.RaiseGuarded();
}

void AnalyticsLog::OnCreate() {
    KestAnalytics::EventLogged.Add<&AnalyticsLog::OnReported>(this);
    KestAnalytics::PropertySet.Add<&AnalyticsLog::OnPropertySet>(this);
    constexpr uintmax_t kMaxBytes = 1 << 20;
    std::error_code error;
    if (const auto size = std::filesystem::file_size(FilePath(), error); !error && size > kMaxBytes)
        std::filesystem::rename(FilePath(), FilePath() + ".old", error);
}

void AnalyticsLog::Write(const std::string& line) {
    if (BuildSettings::Instance().isTest) Log::Info("[Analytics] " + line);
    if (!IsAllowed()) return;
    const int64_t now = GameClock::Instance().NowInSeconds();
    std::ofstream(FilePath(), std::ios::app)
        << GameClock::FormatSecondsToYYYYMMDD(now) << ' '
        << GameClock::FormatSecondsToHHMMSS(double(now % GameClock::DAY_SECONDS)) << ' ' << line << '\n';
}

void AnalyticsLog::OnReported(const std::string& name, const KestAnalytics::Details& details) {
    std::string line = name;
    for (const auto& [key, value] : details) line += " " + key + "=" + KestAnalytics::ToText(value);
    Write(line);
}

void AnalyticsLog::OnPropertySet(const std::string& name, int64_t value) {
    Write("player: " + name + "=" + std::to_string(value));
}
