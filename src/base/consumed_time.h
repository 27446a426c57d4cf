#pragma once
#include <algorithm>
#include <cstdint>
#include <iterator>
#include <map>

// A time that ends, and that is lived once: the day of a list of quests, the wait for a chest, the hours of the mine.
// A clock can be wrong, and `--date` shows any day. Who comes back from there is in the present at once and goes on
// with what he has; when the days on which he was really come, they bring nothing a second time. Seconds since 1970.
// All of it stands here, for the server does without the game.
class ConsumedTime {
public:
    int64_t end = 0;                      // of what began last
    std::map<int64_t, int64_t> consumed;  // ends by beginnings; they never touch

    template<class Saved>
    void DescribeSaved(Saved& saved) {
        saved("0", end), saved("1", consumed);
    }

    int64_t SecondsLeft(int64_t now) const;  // until there can be something new; 0: now
    int64_t CountUnconsumed(int64_t from, int64_t to) const;
    void Consume(int64_t from, int64_t to);
    void StartWait(int64_t now, int64_t until) { Consume(now, until), end = until; }

    // For what begins anew each day, week or season: the present one ends at `newEnd` and has `length` seconds at most.
    enum PeriodChange {
        STAYS,
        RETURNS,
        BEGINS
    };  // RETURNS: into time that he has lived, or from one that is still to come
    PeriodChange UpdatePeriod(int64_t now, int64_t newEnd, int64_t length);
    bool IsOver(int64_t now) const { return end <= now && SecondsLeft(now) == 0; }  // GoTo would begin a new one
    PeriodChange UpdateDay(int64_t now, int64_t& day) {  // for who keeps the number of his last day
        end = (day + 1) * kDaySeconds, day = now / kDaySeconds;
        return UpdatePeriod(now, (day + 1) * kDaySeconds, kDaySeconds);
    }

    // Saves from before `lived` was kept know the end alone.
    void UpgradeOldSave(int64_t length) {
        if (consumed.empty() && end > 0) Consume(end - length, end);
    }
    // For what brings nothing by itself, such as the hour of an offer. When it ends later than it can, the date was
    // wrong at its beginning: the time of day still counts. True: it was so.
    static bool CorrectEnd(int64_t& end, int64_t now, int64_t longest);
    // Of a pause, which is over when it ends later than it can.
    static int64_t RemainingPause(int64_t end, int64_t now, int64_t longest) {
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

inline int64_t ConsumedTime::CountUnconsumed(int64_t from, int64_t to) const {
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
    // Of very many the farthest is forgotten. Who goes to and fro between them gains no more than by going on.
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
    // What he has lived under a date to come was this day: that one is still new when it comes. A clock that has lost
    // its date shows a day before all others, and the one that he comes back to has been.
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
