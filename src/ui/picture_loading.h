#pragma once
#include <chrono>

class Canvas;

// The state of pictures that are rendered in the background, as happens when a screen opens for the first time.
struct PictureLoading {
    static constexpr int kLoadingPage = -2;       // marks a Picture that is not ready yet
    static inline bool isPictureMissing = false;  // set when a widget could not draw a picture yet
    static inline bool isScreenLoading = false;   // what the player has opened is not ready: keep the last frame
    static inline double lastTapTime = -1;        // real time; what a tap opens appears together with its pictures
    static bool IsHidden(const Canvas& canvas);   // a new screen stays hidden until its pictures are ready

    // Loading new glyphs and pictures takes long. While a new screen is still hidden, each frame spends at most this
    // budget on it, and the next frame continues.
    using Clock = std::chrono::steady_clock;
    static constexpr Clock::duration kFrameBudget = std::chrono::milliseconds(8);
    static inline Clock::duration remainingBudget = kFrameBudget;
    static inline bool isDrawingHidden = false;  // a hidden screen is being drawn
    static bool DeferIfOverBudget() {
        const bool isDeferred = isDrawingHidden && remainingBudget.count() <= 0;
        if (isDeferred) isPictureMissing = true;
        return isDeferred;
    }
    struct BudgetTimer {  // subtracts its own lifetime from the budget
        Clock::time_point begin = Clock::now();
        ~BudgetTimer() { remainingBudget -= Clock::now() - begin; }
    };
};
