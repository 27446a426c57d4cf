#pragma once
#include <string>

// Limits the offers for money that open by themselves: none during the first half hour of play, then one a day at most.
class AutoOfferLimiter {
public:
    // Returns whether the caller may open its offer now. True uses up the only turn of the day, so check all other
    // conditions before. An offer that lasts for days passes its name as `longOffer` and gets only one turn a week,
    // which leaves turns for other offers.
    static bool TryTakeTurn(const std::string& longOffer = "");

    static constexpr const char* kPlayTimeKey = "seconds_played";  // seconds, in LocalStorage
};
