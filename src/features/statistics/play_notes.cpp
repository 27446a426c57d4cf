#include "play_notes.h"

#include "base/game_clock.h"
#include "base/launch.h"
#include "base/settings.h"

#include <filesystem>
#include <fstream>

REGISTER_COMPONENT(PlayNotes)

static constexpr const char* kAllowed = "statistics_allowed";

bool PlayNotes::IsAllowed() { return Settings::Get().GetInt(kAllowed) == 1; }
std::string PlayNotes::File() { return Launch::Get().Data() + "statistics.txt"; }

void PlayNotes::Allow(bool isAllowed) {
    Settings::Get().SetInt(kAllowed, isAllowed);
    std::error_code none;
    if (isAllowed) return;
    for (const std::string& notes : {File(), File() + ".old"}) std::filesystem::remove(notes, none);
}

void PlayNotes::OnCreate() {
    KestAnalytics::Reported.Add<&PlayNotes::OnReported>(this);
    KestAnalytics::PropertySet.Add<&PlayNotes::OnPropertySet>(this);
    constexpr uintmax_t kLargest = 1 << 20;
    std::error_code error;
    if (const auto size = std::filesystem::file_size(File(), error); !error && size > kLargest)
        std::filesystem::rename(File(), File() + ".old", error);
}

void PlayNotes::Write(const std::string& line) {
    const int64_t now = GameClock::Instance().NowInSeconds();
    std::ofstream(File(), std::ios::app) << GameClock::FormatSecondsToYYYYMMDD(now) << ' '
                                         << GameClock::FormatSecondsToHHMMSS(double(now % GameClock::DAY_SECONDS))
                                         << ' ' << line << '\n';
}

void PlayNotes::OnReported(const std::string& name, const KestAnalytics::Details& details) {
    if (!IsAllowed()) return;
    std::string line = name;
    for (const auto& [key, value] : details) line += " " + key + "=" + value;
    Write(line);
}

void PlayNotes::OnPropertySet(const std::string& name, int64_t value) {
    if (IsAllowed()) Write("player: " + name + "=" + std::to_string(value));
}
