#pragma once
#include "design/goods/packed_gifts.h"

// Collects a copy of every gift of the first week. Players who buy the bag get them all a second time.
struct BottomlessBag : PackedGifts {
    bool isBought = false;
    void DescribeSaved(SavedFields& saved) { saved("10", isBought), saved("11", items), saved("12", runes); }
    bool IsEmpty() const { return items.empty() && runes.empty(); }
    void Clear() {
        items.clear();
        runes.clear();
    }
};
