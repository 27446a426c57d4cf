#pragma once
#include <chrono>

// Pictures of screens that are still being painted, as a player meets them in his first minutes.
struct Arrival {
    static constexpr int kComing = -2;          // a picture's page until then
    static inline bool isMissing = false;       // a widget would have liked to draw such a picture
    static inline bool isScreenComing = false;  // the one below all others: the last frame had better stay

    // Letters and pictures that are read for the first time take long, too. Where nobody sees them yet, a frame does no
    // more of this than it has time for; the next one goes on.
    using Clock = std::chrono::steady_clock;
    static constexpr Clock::duration kForNews = std::chrono::milliseconds(8);
    static inline Clock::duration left = kForNews;
    static inline bool isUnseen = false;  // what is being drawn
    static bool MustWait() { return isUnseen && left.count() <= 0 && (isMissing = true); }
    struct Work {  // counts while it lives
        Clock::time_point begin = Clock::now();
        ~Work() { left -= Clock::now() - begin; }
    };
};
