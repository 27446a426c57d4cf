#pragma once
#include <string>

// Offers for money that open without being asked. Nobody meets one in his first half hour of play, and after that one a
// day at most. Whoever wants to open one asks here last of all, and opens it when he is told so.
class AutoOfferLimiter {
public:
    // True: it is his turn, and nobody else's today. One that stands open for long names itself and waits for a week
    // after its turn, so that the others have theirs.
    static bool TryTakeTurn(const std::string& longOffer = "");

    static constexpr const char* kPlayTimeKey = "seconds_played";  // where the time of play is kept
};
