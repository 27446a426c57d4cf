#pragma once
#include "engine/engine.h"

// What the system tells the program. Handlers run at once, on the main thread.
struct AppEvents {
    static inline Event<bool> focus;  // gained or lost
    static inline Event<bool> pause;  // true: into the background, where no frame runs; false: back again
    static inline Event<> quit;       // the last call: what must be kept is stored now
};
