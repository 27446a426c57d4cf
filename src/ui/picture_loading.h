#pragma once
#include <chrono>

// Pictures of screens that are still being painted, as a player meets them in his first minutes.
struct PictureLoading {
    static constexpr int kLoadingPage = -2;       // a picture's page until then
    static inline bool isPictureMissing = false;  // a widget would have liked to draw such a picture
    static inline bool isScreenLoading = false;   // the one below all others: the last frame had better stay

    // Letters and pictures that are read for the first time take long, too. Where nobody sees them yet, a frame does no
    // more of this than it has time for; the next one goes on.
    using Clock = std::chrono::steady_clock;
    static constexpr Clock::duration kFrameBudget = std::chrono::milliseconds(8);
    static inline Clock::duration remainingBudget = kFrameBudget;
    static inline bool isDrawingHidden = false;  // what is being drawn
    static bool DeferIfOverBudget() {
        const bool isDeferred = isDrawingHidden && remainingBudget.count() <= 0;
        if (isDeferred) isPictureMissing = true;
        return isDeferred;
    }
    struct BudgetTimer {  // counts while it lives
        Clock::time_point begin = Clock::now();
        ~BudgetTimer() { remainingBudget -= Clock::now() - begin; }
    };
};
