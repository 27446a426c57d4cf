#pragma once
#include "design/units/stat_change.h"
#include "player/runes/rune_bag.h"

// Compares two selections of runes for a hero, as numbers and as text.
class HeroRuneSetStats {
public:
    using Stats = std::vector<StatChange>;
    static Stats GetRuneStats(const Runes& runes);  // the sum for each stat
    static Stats GetRuneStatsChange(const Runes& before, const Runes& after);
    static Stats GetRuneSetStatsChange(const Runes& before, const Runes& after);  // from set bonuses

    // One line for each stat that changes; empty if none does.
    static std::string DescribeChange(const Runes& before, const Runes& after, const std::string& increaseColour,
                                      const std::string& decreaseColour);
};
