#include "purchase_handler.h"

#include "base/types/item_type.h"

static std::multimap<ItemType, PurchaseHandler::Rules>& Kinds() {
    static std::multimap<ItemType, PurchaseHandler::Rules> kinds;
    return kinds;
}

PurchaseHandler::PurchaseHandler(ItemType type, Rules kind) { Kinds().emplace(type, kind); }

const std::multimap<ItemType, PurchaseHandler::Rules>& PurchaseHandler::All() { return Kinds(); }

const PurchaseHandler::Rules* PurchaseHandler::FindRules(const ShopItemData& row) {
    const Rules* common = nullptr;
    const auto [begin, end] = Kinds().equal_range(row.ItemType());
    for (auto kind = begin; kind != end; ++kind)
        if (!kind->second.isOwnRow) common = &kind->second;
        else if (kind->second.isOwnRow(row)) return &kind->second;
    return common;
}
