#pragma once
#include <string>

// Opens a screen for a link from outside the game, such as one in a newsletter. The link waits until the player is on
// the world map.
class DeepLinks {
public:
    static void Open(const std::string& path);        // a path such as /hero_ruzudad/
    static void SetPending(const std::string& path);  // to open on the next visit to the world map
    static const std::string& PendingTarget() { return s_pendingTarget; }
    static bool OpenPending();  // false: nothing has opened

private:
    static inline std::string s_pendingTarget;
};
