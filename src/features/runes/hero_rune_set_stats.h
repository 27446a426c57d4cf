#pragma once
#include "design/units/stat_change.h"
#include "player/runes/rune_bag.h"

// What another choice of runes does to a hero: numbers, and a line of text for each that changes.
class HeroRuneSetStats {
public:
    using Stats = std::vector<StatChange>;
    static Stats GetRuneStats(const Runes& runes);  // one for each number
    static Stats GetRuneStatsChange(const Runes& before, const Runes& after);
    static Stats GetRuneSetStatsChange(const Runes& before, const Runes& after);  // of whole sets

    // Empty when nothing changes.
    static std::string DescribeChange(const Runes& before, const Runes& after, const std::string& increaseColour,
                                      const std::string& decreaseColour);
};
