#pragma once
#include "design/goods/rune_item_data.h"
#include "player/runes/rune_bag.h"

// Texts that describe a rune.
struct RuneFormatter {
    static std::shared_ptr<const RuneItemData> KindOf(const RuneItem& rune);
    static std::string Name(const RuneItem& rune);   // "Might +3", with the level in green
    static std::string Stats(const RuneItem& rune);  // one line for each stat
    // The bonus for complete sets of this kind: a heading, and a line for each stat. `sets`: how many are complete.
    static std::string SetBonus(const RuneItem& rune, int sets = 1);
};
