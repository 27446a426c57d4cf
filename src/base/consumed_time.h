#pragma once
#include <algorithm>
#include <cstdint>
#include <iterator>
#include <map>

// Remembers which periods have been used, such as a day of quests, the wait for a chest or the hours of the mine, so
// that changing the device's date gives nothing twice. When the clock returns from a future date, the player continues
// today with the current quests. If today was used as well, the future day gives nothing new when it comes. Times are
// seconds since 1970. Header-only, because the server uses it without the rest of the game.
class ConsumedTime {
public:
    int64_t end = 0;                      // of the latest period
    std::map<int64_t, int64_t> consumed;  // used ranges, from start to end; they never touch

    template<class Saved>
    void DescribeSaved(Saved& saved) {
        saved("0", end), saved("1", consumed);
    }

    int64_t SecondsLeft(int64_t now) const;  // until unused time begins; 0: now
    int64_t UnconsumedSeconds(int64_t from, int64_t to) const;
    void Consume(int64_t from, int64_t to);
    void StartWait(int64_t now, int64_t until) { Consume(now, until), end = until; }

    // For periods such as days, weeks and seasons: the current one ends at `newEnd` and lasts at most `length` seconds.
    enum PeriodChange {
        STAYS,
        RETURNS,  // the clock moved into used time, or back from the future; nothing new begins
        BEGINS
    };
    PeriodChange UpdatePeriod(int64_t now, int64_t newEnd, int64_t length);
    bool IsOver(int64_t now) const { return end <= now && SecondsLeft(now) == 0; }  // UpdatePeriod would return BEGINS
    PeriodChange UpdateDay(int64_t now, int64_t& day) {  // for callers that store the number of the last day
        end = (day + 1) * kDaySeconds, day = now / kDaySeconds;
        return UpdatePeriod(now, (day + 1) * kDaySeconds, kDaySeconds);
    }

    // Old saves contain only `end`.
    void UpgradeOldSave(int64_t length) {
        if (consumed.empty() && end > 0) Consume(end - length, end);
    }
    // Repairs the end of a countdown, such as that of an offer. If it is more than `longest` seconds away, it was set
    // under a wrong date, and only its time of day counts. Returns whether it was wrong.
    static bool CorrectEnd(int64_t& end, int64_t now, int64_t longest);
    // The seconds that are left of a pause. If they exceed `longest`, the date was wrong and the pause is over.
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
    // Above the limit, forget the farthest period. Jumping between so many dates gains no more than moving on.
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
    // A period that was used under a future date counts as the current one, so the future one becomes unused again.
    // This does not apply to a clock that has lost its date and shows a time before all used periods.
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
    const int64_t left = longest - (kDaySeconds - excess % kDaySeconds) % kDaySeconds;
    end = now + (left > 0 ? left : longest);
    return true;
}
