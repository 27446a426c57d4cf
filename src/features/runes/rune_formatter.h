#pragma once
#include "design/goods/rune_item_data.h"
#include "player/runes/rune_bag.h"

// What the benches say of a rune.
struct RuneFormatter {
    static std::shared_ptr<const RuneItemData> KindOf(const RuneItem& rune);
    static std::string Name(const RuneItem& rune);   // "+3 Might"
    static std::string Stats(const RuneItem& rune);  // a line each
    // What several of a kind bring, a line each; `sets`: how often there are so many.
    static std::string SetBonus(const RuneItem& rune, int sets = 1);
};
