#pragma once

// Pictures of screens that are still being painted, as a player meets them in his first minutes. This stands beside Ui
// and Pictures because the whole game includes those.
struct Arrival {
    static constexpr int kComing = -2;          // a picture's page until then
    static inline bool isMissing = false;       // a widget would have liked to draw such a picture
    static inline bool isScreenComing = false;  // the one below all others: the last frame had better stay
};
