#include "purchase_data.h"

#include "player/profile.h"

REGISTER_SECTION(PurchaseData, .load = 180)

Gifts PendingPurchase::All() const {
    Gifts gifts;
    for (const BaseItem& item : items) gifts.push_back(item.Clone());
    for (const RuneItem& rune : runes) gifts.push_back(rune.Clone());
    return gifts;
}
