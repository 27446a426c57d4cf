#pragma once
#include <string>

// Leads from outside, such as a newsletter, to a place in the game. Nothing opens before the player is on the world
// map: until then the path waits.
class DeepLinks {
public:
    static void Open(const std::string& path);        // such as /hero_ruzudad/
    static void SetPending(const std::string& path);  // until the next visit to the world map
    static const std::string& PendingTarget() { return s_pendingTarget; }
    static bool OpenPending();  // where the waiting path leads; false: nothing has opened

private:
    static inline std::string s_pendingTarget;
};
