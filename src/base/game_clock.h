#pragma once
#include "engine/engine.h"
#include "singleton.h"

#include <chrono>
#include <string>

using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;  // always UTC

// The clock of everything that lasts longer than a battle: resets, offers, energy. It follows the device until the
// server has told the time; from then on setting the device's clock changes nothing. Days and weeks end at midnight
// UTC; in builds with shorter days (BuildSettings) those of quests and events sooner, but never those of Daily.
class GameClock : public Singleton<GameClock> {
public:
    static constexpr int64_t DAY_SECONDS = 86400;  // of the calendar
    static int64_t GameDaySeconds();               // of the game's days, in seconds

    static inline Event<> synced;  // the server has told the time, once a run
    static DateTime DeviceNow();
    static inline std::chrono::milliseconds deviceOffset{};  // of its own clock, for looking at another day

    DateTime Now() const;
    int64_t NowInSeconds() const { return ToSeconds(Now()); }  // since 1970, as all seconds that are kept
    int64_t NowInDays() const { return DayFromTime(NowInSeconds()); }
    void SetServerTime(DateTime serverTime, bool isSuccess);  // the first success of a run counts
    bool IsSynced() const { return m_isSynced; }

    // The first and last second of the calendar's day; with "Get" of the game's, which may be shorter.
    int64_t StartOfDay() const { return NowInDays() * DAY_SECONDS; }
    int64_t EndOfDay() const { return StartOfDay() + DAY_SECONDS - 1; }
    int64_t StartOfGameDay() const { return ToGameDayTime(StartOfDay()); }
    int64_t EndOfGameDay(int daysLater = 0) const;
    int64_t SecondsToEndOfGameDay() const { return EndOfGameDay() - NowInSeconds(); }
    int64_t EndOfGameWeek() const;  // the first one of Monday

    static int64_t ToSeconds(DateTime time);
    static int64_t ToMilliseconds(DateTime time) { return time.time_since_epoch().count(); }
    static int64_t DayFromTime(int64_t seconds) { return seconds / DAY_SECONDS; }
    static DateTime FromSeconds(int64_t seconds) { return DateTime(std::chrono::seconds(seconds)); }
    static DateTime FromMilliseconds(int64_t count) { return DateTime(std::chrono::milliseconds(count)); }

    // Forms in saves: 20240131, and 20240131093000 with hours from 01 to 12.
    static int64_t ToDateNumber(DateTime time);
    static int64_t ToDateTimeNumber(DateTime time);
    DateTime ParseDateTime(const std::string& text) const;  // now, and a log line, when it is none

    static std::string FormatSecondsToYYYYMMDD(int64_t seconds);  // 2024-01-31
    static std::string FormatSecondsToHHMMSS(double seconds);     // 100:00:00 for a hundred hours
    static std::string FormatSecondsToDDHHMMSS(double seconds);

private:
    int64_t ToGameDayTime(int64_t time) const;  // where a moment of the real day lies in the game's
    bool m_isSynced = false;
    DateTime m_bootTime;  // when the device was started, as the server tells the time
};
