#pragma once
#include <functional>
#include <string>
#include <vector>

// Something that the device tells the player while the game is closed. Each feature registers its own, in its folder;
// the mine's stands in reminder.cpp:
//
//     static const Reminder crystals(3, [](int64_t now) { return Reminder::Due{now + SecondsToFull(), "text/key"}; });
struct Reminder {
    struct Due {
        int64_t time = 0;  // by the device's clock, in seconds since 1970; 0: nothing to tell
        std::string key;
    };
    Reminder(int id, std::function<Due(int64_t now)> plan);
    static const std::vector<Reminder>& All();  // by id

    static int64_t Noon(int64_t now, int daysLater);  // where the player is

    int id;  // also on the device: a new one takes the place of the old
    std::function<Due(int64_t now)> plan;
};
