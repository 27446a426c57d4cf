#pragma once
#include <algorithm>
#include <cstdint>
#include <iterator>
#include <map>

// Remembers for which times the player has already received something, such as a day's quests, a free chest or an
// hour's output of the mine, so that changing the device's date gives nothing twice.
// Example: a player sets the clock to Friday, gets Friday's quests and returns to Monday. If Monday was unused, these
// quests now count as Monday's, and Friday will bring new ones. If Monday was used as well, Friday brings none.
// Times are seconds since 1970. Header-only, because the server uses it without the rest of the game.
class ConsumedTime {
public:
    int64_t end = 0;                      // end of the current period
    std::map<int64_t, int64_t> consumed;  // start and end of each used range; Consume merges ranges that touch

    template<class Saved>
    void DescribeSaved(Saved& saved) {
        saved("0", end), saved("1", consumed);
    }

    int64_t SecondsLeft(int64_t now) const;  // until the used range around `now` ends; 0 if `now` is unused
    int64_t UnconsumedSeconds(int64_t from, int64_t to) const;
    void Consume(int64_t from, int64_t to);
    void StartWait(int64_t now, int64_t until) {
        Consume(now, until);
        end = until;
    }

    enum PeriodChange {
        STAYS,    // still the same period
        RETURNS,  // the clock moved into a used period, or back from the future: the player gets nothing new
        BEGINS    // an unused period has begun: the player gets new quests or rewards
    };
    // For days, weeks and seasons. The period around `now` ends at `newEnd` and lasts at most `length` seconds.
    PeriodChange UpdatePeriod(int64_t now, int64_t newEnd, int64_t length);
    bool IsOver(int64_t now) const { return end <= now && SecondsLeft(now) == 0; }  // UpdatePeriod would return BEGINS
    PeriodChange UpdateDay(int64_t now, int64_t& day) {  // also updates `day`, the caller's last known day
        end = (day + 1) * kDaySeconds;
        day = now / kDaySeconds;
        return UpdatePeriod(now, (day + 1) * kDaySeconds, kDaySeconds);
    }

    // Old saves contain only `end`. Marks the period before it as used.
    void UpgradeOldSave(int64_t length) {
        if (consumed.empty() && end > 0) Consume(end - length, end);
    }
    // Corrects the end of a countdown if more than `longest` seconds are left, since it began under a wrong date. Keeps
    // the end's time of day, but moves it to a day within `longest`. If the clock was merely fast, `longest` seconds
    // are left. Returns whether the end was wrong.
    static bool CorrectEnd(int64_t& end, int64_t now, int64_t longest);
    // Returns the seconds until `end`, or 0 if there are more than `longest`: the cooldown began under a wrong date.
    static int64_t RemainingCooldown(int64_t end, int64_t now, int64_t longest) {
        return end - now > longest ? 0 : std::max<int64_t>(end - now, 0);
    }

private:
    static constexpr int64_t kDaySeconds = 86400;
    void Release(int64_t from, int64_t to);
};

inline int64_t ConsumedTime::SecondsLeft(int64_t now) const {
    const auto next = consumed.upper_bound(now);
    return next == consumed.begin() ? 0 : std::max<int64_t>(std::prev(next)->second - now, 0);
}

inline int64_t ConsumedTime::UnconsumedSeconds(int64_t from, int64_t to) const {
    int64_t count = to - from;
    for (const auto& [begin, end] : consumed)
        if (begin < to && end > from) count -= std::min(end, to) - std::max(begin, from);
    return count;
}

inline void ConsumedTime::Consume(int64_t from, int64_t to) {
    if (from >= to) return;
    for (auto next = consumed.upper_bound(to); next != consumed.begin() && std::prev(next)->second >= from;) {
        --next;
        from = std::min(from, next->first), to = std::max(to, next->second);
        next = consumed.erase(next);
    }
    consumed[from] = to;
    // Above the limit, forget the range farthest from the new one. Players who jump between that many dates gain no
    // more than by only moving the clock forward.
    constexpr size_t kMaxPeriods = 60;
    if (consumed.size() <= kMaxPeriods) return;
    const auto first = consumed.begin(), last = std::prev(consumed.end());
    consumed.erase(double(from) - double(first->first) > double(last->first) - double(from) ? first : last);
}

inline void ConsumedTime::Release(int64_t from, int64_t to) {
    const auto next = consumed.upper_bound(from);
    if (next == consumed.begin() || std::prev(next)->second < to) return;
    const auto [begin, end] = *std::prev(next);
    consumed.erase(begin);
    if (begin < from) consumed[begin] = from;
    if (to < end) consumed[to] = end;
}

inline ConsumedTime::PeriodChange ConsumedTime::UpdatePeriod(int64_t now, int64_t newEnd, int64_t length) {
    UpgradeOldSave(length);
    const bool isNew = IsOver(now), wasInFuture = end > newEnd,
               isSamePeriod = end == newEnd || (now < end && !wasInFuture);
    if (isSamePeriod) {
        if (SecondsLeft(now) == 0) Consume(std::min(now, end - length), end);
        return STAYS;
    }
    // What the player received under a future date now counts for the current period, so release the future period.
    // If there are earlier periods but `now` is before them, the device has lost its date: then release nothing.
    const bool isDatePlausible =
        !consumed.empty() && (consumed.begin()->first <= now || consumed.begin()->first >= end - length);
    if (wasInFuture && isDatePlausible && SecondsLeft(now) == 0) Release(end - length, end);
    Consume(std::min(now, newEnd - length), newEnd);
    end = newEnd;
    return isNew ? BEGINS : RETURNS;
}

inline bool ConsumedTime::CorrectEnd(int64_t& end, int64_t now, int64_t longest) {
    const int64_t excess = end - now - longest;
    if (excess <= 0) return false;
    constexpr int64_t kFastClock = 3600;
    const int64_t elapsed = excess % kDaySeconds < kFastClock ? 0 : kDaySeconds - excess % kDaySeconds;
    end = now + longest - (elapsed < longest ? elapsed : 0);
    return true;
}
