#pragma once
#include "engine/engine.h"

#include <string>
#include <vector>

// Looks at the open screen as a player does and names what he would dislike: words that are cut, tiny, or lie under
// something else; buttons that a finger cannot hit. It goes by the laid-out objects, so nothing needs to be drawn.
class ScreenChecker {
public:
    struct Flaw {
        std::string path;  // of the object, from its screen down
        std::string what;
        auto operator<=>(const Flaw&) const = default;
    };
    static std::vector<Flaw> Check();  // of all that can be seen and touched now
};
