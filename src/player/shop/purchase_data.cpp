#include "purchase_data.h"

#include "player/profile.h"

REGISTER_SECTION(PurchaseData, .load = 180)

void PackedGoods::Put(const Gifts& gifts) {
    for (const auto& gift : gifts)
        if (const auto* rune = dynamic_cast<const RuneItem*>(gift.get())) runes.push_back(*rune);
        else items.push_back(*gift);
}

Gifts PackedGoods::All() const {
    Gifts gifts;
    for (const BaseItem& item : items) gifts.push_back(item.Clone());
    for (const RuneItem& rune : runes) gifts.push_back(rune.Clone());
    return gifts;
}
