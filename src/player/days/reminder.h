#pragma once
#include <functional>
#include <string>
#include <vector>

// A notification that the device shows while the game is closed. Each feature registers its reminders in its source
// file:
//     static const Reminder crystals(3, [](int64_t now) { return Reminder::Due{now + SecondsToFull(), "text/key"}; });
struct Reminder {
    struct Due {
        int64_t time = 0;  // by the device's clock, in seconds since 1970; 0: no reminder
        std::string key;
    };
    Reminder(int id, std::function<Due(int64_t now)> plan);
    static const std::vector<Reminder>& All();  // sorted by id

    static int64_t Noon(int64_t now, int daysLater);  // in the device's time zone

    int id;  // a new notification replaces an older one with the same id
    std::function<Due(int64_t now)> plan;
};
