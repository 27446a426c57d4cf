#pragma once
#include "engine/engine.h"
#include "singleton.h"

#include <chrono>
#include <string>

using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;  // always UTC

// The clock for everything that lasts longer than a battle: resets, offers, energy. It follows the device's clock until
// the server has sent the time. After that, changing the device's clock has no effect. Calendar days and weeks end at
// midnight UTC. Test builds can shorten the game days of quests and events (BuildSettings::timeOfDaySeconds).
class GameClock : public Singleton<GameClock> {
public:
    static constexpr int64_t DAY_SECONDS = 86400;  // of a calendar day
    static int64_t GameDaySeconds();               // length of a game day

    static inline Event<> synced;  // the server has sent the time; raised once per run
    static DateTime DeviceNow();
    static inline std::chrono::milliseconds deviceOffset{};  // added to the device's clock by --date

    DateTime Now() const;
    int64_t NowInSeconds() const { return ToSeconds(Now()); }  // since 1970, like all stored times
    int64_t NowInDays() const { return DayFromTime(NowInSeconds()); }
    void SetServerTime(DateTime serverTime, bool isSuccess);  // only the first success of a run counts
    bool IsSynced() const { return m_isSynced; }

    // The first and last second of the current calendar day or game day.
    int64_t StartOfDay() const { return NowInDays() * DAY_SECONDS; }
    int64_t EndOfDay() const { return StartOfDay() + DAY_SECONDS - 1; }
    int64_t StartOfGameDay() const { return ToGameDayTime(StartOfDay()); }
    int64_t EndOfGameDay(int daysLater = 0) const;
    int64_t SecondsToEndOfGameDay() const { return EndOfGameDay() - NowInSeconds(); }
    int64_t EndOfGameWeek() const;  // the first second of next Monday

    static int64_t ToSeconds(DateTime time);
    static int64_t ToMilliseconds(DateTime time) { return time.time_since_epoch().count(); }
    static int64_t DayFromTime(int64_t seconds) { return seconds / DAY_SECONDS; }
    static DateTime FromSeconds(int64_t seconds) { return DateTime(std::chrono::seconds(seconds)); }
    static DateTime FromMilliseconds(int64_t count) { return DateTime(std::chrono::milliseconds(count)); }

    // Formats in save files: 20240131, and 20240131093000 with hours from 01 to 12.
    static int64_t ToDateNumber(DateTime time);
    static int64_t ToDateTimeNumber(DateTime time);
    DateTime ParseDateTime(const std::string& text) const;  // logs an invalid text and returns the current time

    // In the device's time zone. `format` is for strftime, such as "%Y-%m-%d %H:%M".
    static std::string FormatLocalTime(int64_t seconds, const char* format);
    static std::string FormatSecondsToYYYYMMDD(int64_t seconds);  // 2024-01-31, in UTC
    static std::string FormatSecondsToHHMMSS(double seconds);     // hours may exceed 99: 100:00:00
    static std::string FormatSecondsToDDHHMMSS(double seconds);

private:
    int64_t ToGameDayTime(int64_t time) const;  // scales the difference to now by the length of a game day
    bool m_isSynced = false;
    DateTime m_bootTime;  // when the device started, by the server's clock
};
