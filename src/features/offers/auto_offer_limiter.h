#pragma once
#include <string>

// Limits the offers for money that open by themselves: none during the first half hour of play, then one a day at most.
class AutoOfferLimiter {
public:
    // Returns true if the caller may open its offer now, and uses up the day's turn. Call it after all other
    // conditions. An offer that stays open for long passes its name and gets one turn a week, to leave turns for other
    // offers.
    static bool TryTakeTurn(const std::string& longOffer = "");

    static constexpr const char* kPlayTimeKey = "seconds_played";  // seconds, in LocalStorage
};
