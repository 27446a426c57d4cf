#pragma once
#include "engine/engine.h"

#include <string>
#include <vector>

// Finds layout flaws on the open screen: text that is cut off, tiny or covered, and buttons that a finger cannot hit.
// It uses the layout only, so nothing needs to be drawn.
class ScreenChecker {
public:
    struct Flaw {
        std::string path;  // of the object, starting with its screen
        std::string what;
        auto operator<=>(const Flaw&) const = default;
    };
    static std::vector<Flaw> Check();  // checks all that is visible and can be touched now
};
