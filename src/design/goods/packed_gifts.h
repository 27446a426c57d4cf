#pragma once
#include "gifts.h"
#include "rune_item.h"

// Gifts in the form for save files. Runes are stored separately, since they have more members than other items.
struct PackedGifts {
    std::vector<BaseItem> items;
    std::vector<RuneItem> runes;
    void DescribeSaved(SavedFields& saved) { saved("g", items), saved("r", runes); }
    void Put(const Gifts& gifts);
    Gifts All() const;
};
