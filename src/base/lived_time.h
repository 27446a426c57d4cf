#pragma once
#include <algorithm>
#include <cstdint>
#include <iterator>
#include <map>

// A time that ends, and that is lived once: the day of a list of quests, the wait for a chest, the hours of the mine.
// A clock can be wrong, and `--date` shows any day. Who comes back from there is in the present at once and goes on
// with what he has; when the days on which he was really come, they bring nothing a second time. Seconds since 1970.
// All of it stands here, for the server does without the game.
class LivedTime {
public:
    int64_t end = 0;                   // of what began last
    std::map<int64_t, int64_t> lived;  // ends by beginnings; they never touch

    template<class Saved>
    void DescribeSaved(Saved& saved) {
        saved("0", end), saved("1", lived);
    }

    int64_t SecondsLeft(int64_t now) const;  // until there can be something new; 0: now
    int64_t CountNew(int64_t from, int64_t to) const;
    void Live(int64_t from, int64_t to);
    void Wait(int64_t now, int64_t until) { Live(now, until), end = until; }

    // For what begins anew each day, week or season: the present one ends at `newEnd` and has `length` seconds at most.
    enum Step { STAYS, RETURNS, BEGINS };  // RETURNS: into time that he has lived, or from one that is still to come
    Step GoTo(int64_t now, int64_t newEnd, int64_t length);
    bool IsOver(int64_t now) const { return end <= now && SecondsLeft(now) == 0; }  // GoTo would begin a new one
    Step GoToDay(int64_t now, int64_t& day) {  // for who keeps the number of his last day
        end = (day + 1) * kDay, day = now / kDay;
        return GoTo(now, (day + 1) * kDay, kDay);
    }

    // Saves from before `lived` was kept know the end alone.
    void Adopt(int64_t length) {
        if (lived.empty() && end > 0) Live(end - length, end);
    }
    // For what brings nothing by itself, such as the hour of an offer. When it ends later than it can, the date was
    // wrong at its beginning: the time of day still counts. True: it was so.
    static bool BringBack(int64_t& end, int64_t now, int64_t longest);
    // Of a pause, which is over when it ends later than it can.
    static int64_t PauseLeft(int64_t end, int64_t now, int64_t longest) {
        return end - now > longest ? 0 : std::max<int64_t>(end - now, 0);
    }

private:
    static constexpr int64_t kDay = 86400;
    void Forget(int64_t from, int64_t to);
};

inline int64_t LivedTime::SecondsLeft(int64_t now) const {
    const auto next = lived.upper_bound(now);
    return next == lived.begin() ? 0 : std::max<int64_t>(std::prev(next)->second - now, 0);
}

inline int64_t LivedTime::CountNew(int64_t from, int64_t to) const {
    int64_t count = to - from;
    for (const auto& [begin, end] : lived)
        if (begin < to && end > from) count -= std::min(end, to) - std::max(begin, from);
    return count;
}

inline void LivedTime::Live(int64_t from, int64_t to) {
    if (from >= to) return;
    for (auto next = lived.upper_bound(to); next != lived.begin() && std::prev(next)->second >= from;) {
        --next;
        from = std::min(from, next->first), to = std::max(to, next->second);
        next = lived.erase(next);
    }
    lived[from] = to;
    // Of very many the farthest is forgotten. Who goes to and fro between them gains no more than by going on.
    constexpr size_t kMost = 60;
    if (lived.size() <= kMost) return;
    const auto first = lived.begin(), last = std::prev(lived.end());
    lived.erase(double(from) - double(first->first) > double(last->first) - double(from) ? first : last);
}

inline void LivedTime::Forget(int64_t from, int64_t to) {
    const auto next = lived.upper_bound(from);
    if (next == lived.begin() || std::prev(next)->second < to) return;
    const auto [begin, end] = *std::prev(next);
    lived.erase(begin);
    if (begin < from) lived[begin] = from;
    if (to < end) lived[to] = end;
}

inline LivedTime::Step LivedTime::GoTo(int64_t now, int64_t newEnd, int64_t length) {
    Adopt(length);
    const bool isNew = IsOver(now), wasAhead = end > newEnd, goesOn = end == newEnd || (now < end && !wasAhead);
    if (goesOn) {
        if (SecondsLeft(now) == 0) Live(std::min(now, end - length), end);
        return STAYS;
    }
    // What he has lived under a date to come was this day: that one is still new when it comes. A clock that has lost
    // its date shows a day before all others, and the one that he comes back to has been.
    const bool isKnown = !lived.empty() && (lived.begin()->first <= now || lived.begin()->first >= end - length);
    if (wasAhead && isKnown && SecondsLeft(now) == 0) Forget(end - length, end);
    Live(std::min(now, newEnd - length), newEnd);
    end = newEnd;
    return isNew ? BEGINS : RETURNS;
}

inline bool LivedTime::BringBack(int64_t& end, int64_t now, int64_t longest) {
    const int64_t tooLong = end - now - longest;
    if (tooLong <= 0) return false;
    const int64_t left = longest - (kDay - tooLong % kDay) % kDay;
    end = now + (left > 0 ? left : longest);
    return true;
}
