#include "game_clock.h"

#include "boot_time.h"
#include "build_settings.h"
#include "log.h"
#include "option.h"
#include "ui/ui.h"

#include <cstdio>
#include <ctime>

using namespace std::chrono;

static const Option date("--date", "DAY", "sets the game's date, such as 2027-12-20", [](const std::string& text) {
    int year, month, day, end = 0;
    if (std::sscanf(text.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &end) != 3 || end != int(text.size()))
        return false;
    const year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)),
                              std::chrono::day(unsigned(day))};
    if (date.ok()) GameClock::deviceOffset = sys_days(date) - floor<days>(system_clock::now());
    return date.ok();
});

DateTime GameClock::DeviceNow() { return time_point_cast<milliseconds>(system_clock::now()) + deviceOffset; }

DateTime GameClock::Now() const { return m_isSynced ? m_bootTime + SinceBoot() : DeviceNow(); }

void GameClock::SetServerTime(DateTime serverTime, bool isSuccess) {
    if (m_isSynced || !isSuccess) return;
    const auto difference = serverTime - Now();
    m_isSynced = true;
    m_bootTime = serverTime - SinceBoot();
    Log::Info("[Time] Server is ahead by milliseconds: " + std::to_string(difference.count()));
    synced.RaiseGuarded();
}

int64_t GameClock::GameDaySeconds() { return BuildSettings::Instance().timeOfDaySeconds; }

int64_t GameClock::ToGameDayTime(int64_t time) const {
    const int64_t now = NowInSeconds();
    return now + (time - now) * GameDaySeconds() / DAY_SECONDS;
}

int64_t GameClock::EndOfGameDay(int daysLater) const {
    return ToGameDayTime(EndOfDay()) + GameDaySeconds() * daysLater;
}

int64_t GameClock::EndOfGameWeek() const {
    const int64_t daysSinceMonday = (NowInDays() + 3) % 7;  // 1970 began on a Thursday
    return ToGameDayTime((NowInDays() + 7 - daysSinceMonday) * DAY_SECONDS);
}

int64_t GameClock::ToSeconds(DateTime time) { return duration_cast<seconds>(time.time_since_epoch()).count(); }

int64_t GameClock::ToDateNumber(DateTime time) {
    const year_month_day date(floor<days>(time));
    return int(date.year()) * 10000 + unsigned(date.month()) * 100 + unsigned(date.day());
}

int64_t GameClock::ToDateTimeNumber(DateTime time) {
    const hh_mm_ss clock(floor<seconds>(time) - floor<days>(time));
    return ToDateNumber(time) * 1000000 + make12(clock.hours()).count() * 10000 + clock.minutes().count() * 100 +
           clock.seconds().count();
}

DateTime GameClock::ParseDateTime(const std::string& text) const {
    int year, month, day, hour, minute, second, end = 0;
    if (text.size() == 14 &&
        std::sscanf(text.c_str(), "%4d%2d%2d%2d%2d%2d%n", &year, &month, &day, &hour, &minute, &second, &end) == 6 &&
        end == 14) {
        const year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)),
                                  std::chrono::day(unsigned(day))};
        if (date.ok() && hour >= 1 && hour <= 12 && minute >= 0 && minute < 60 && second >= 0 && second < 60)
            return sys_days(date) + hours(hour % 12) + minutes(minute) + seconds(second);
    }
    Log::Error("[Time] Not a date: " + text);
    return Now();
}

std::string GameClock::FormatLocalTime(int64_t seconds, const char* format) {
    const time_t time = time_t(seconds);
    const tm* local = std::localtime(&time);
    char text[32] = "?";
    if (local) std::strftime(text, sizeof text, format, local);
    return text;
}

std::string GameClock::FormatSecondsToYYYYMMDD(int64_t time) {
    const int64_t date = ToDateNumber(FromSeconds(time));
    char text[32];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d", int(date / 10000), int(date / 100 % 100), int(date % 100));
    return text;
}

std::string GameClock::FormatSecondsToHHMMSS(double duration) {
    const int64_t all = std::max(int64_t(duration), int64_t(0));
    char text[48];
    std::snprintf(text, sizeof text, "%02lld:%02d:%02d", static_cast<long long>(all / 3600), int(all / 60 % 60),
                  int(all % 60));
    return text;
}

std::string GameClock::FormatSecondsToDDHHMMSS(double duration) {
    const int64_t all = std::max(int64_t(duration), int64_t(0));
    Texts& texts = Ui::Get().texts;
    return texts.Get("gameplay/format_dd_hh_mm_ss",
                     {texts.Get("default/format_day", {all / DAY_SECONDS}), all / 3600 % 24, all / 60 % 60, all % 60});
}
