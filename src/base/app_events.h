#pragma once
#include "engine/engine.h"

// Events from the operating system. Handlers run immediately, on the main thread.
struct AppEvents {
    static inline Event<bool> focus;  // true: gained; false: lost
    static inline Event<bool> pause;  // true: in the background, where no frames run; false: resumed
    static inline Event<> quit;       // the last chance to save
};
