#include "packed_gifts.h"

void PackedGifts::Put(const Gifts& gifts) {
    for (const auto& gift : gifts)
        if (const auto* rune = dynamic_cast<const RuneItem*>(gift.get())) runes.push_back(*rune);
        else items.push_back(*gift);
}

Gifts PackedGifts::All() const {
    Gifts gifts;
    for (const BaseItem& item : items) gifts.push_back(item.Clone());
    for (const RuneItem& rune : runes) gifts.push_back(rune.Clone());
    return gifts;
}
