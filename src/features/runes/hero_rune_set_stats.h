#pragma once
#include "design/units/stat_item_data.h"
#include "player/runes/rune_data.h"

// What another choice of runes does to a hero: numbers, and a line of text for each that changes.
class HeroRuneSetStats {
public:
    using Stats = std::vector<StatValueItem>;
    static Stats GetRuneStats(const Data::Runes& runes);  // one for each number
    static Stats GetRuneStatsChange(const Data::Runes& before, const Data::Runes& after);
    static Stats GetRuneSetStatsChange(const Data::Runes& before, const Data::Runes& after);  // of whole sets

    // Empty when nothing changes. The lists are copies: runes of the bag change under their owner's hands.
    static std::string GetStatsFormat(const Data::Runes& before, const Data::Runes& after,
                                      const std::string& increaseColour, const std::string& decreaseColour);
};
