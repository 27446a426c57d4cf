#pragma once
#include "gifts.h"
#include "rune_item.h"

// Gifts in the form in which they are stored. Runes have been drawn already, and have more to tell than other things.
struct PackedGifts {
    std::vector<BaseItem> items;
    std::vector<RuneItem> runes;
    void DescribeSaved(SavedFields& saved) { saved("g", items), saved("r", runes); }
    void Put(const Gifts& gifts);
    Gifts All() const;
};
