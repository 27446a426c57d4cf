#pragma once
#include "design/goods/rune_item_data.h"
#include "player/runes/rune_data.h"

// What the benches say of a rune.
struct RuneWords {
    static std::shared_ptr<const RuneItemData> KindOf(const Data::RuneItem& rune);
    static std::string Name(const Data::RuneItem& rune);   // "+3 Might"
    static std::string Stats(const Data::RuneItem& rune);  // a line each
    static std::string Set(const Data::RuneItem& rune);    // what several of a kind bring
};
