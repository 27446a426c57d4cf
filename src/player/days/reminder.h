#pragma once
#include <functional>
#include <string>
#include <vector>

// A notification that the device shows while the game is closed. Each feature registers its reminders in its source
// file:
//     static const Reminder crystals(3, {"text/key"}, [](int64_t now) { return now + SecondsToFull(); });
struct Reminder {
    using Plan = std::function<int64_t(int64_t now)>;
    Reminder(int id, std::vector<const char*> keys, Plan plan);
    static const std::vector<Reminder>& All();  // sorted by id

    static int64_t Noon(int64_t now, int daysLater);  // in the device's time zone

    int id;                         // a new notification replaces an older one with the same id
    std::vector<const char*> keys;  // of the texts; each notification shows one of them
    Plan plan;                      // when to remind, by the device's clock, in seconds since 1970; 0: not at all
};
