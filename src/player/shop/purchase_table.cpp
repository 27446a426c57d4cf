#include "purchase_table.h"

#include "base/types/item_type.h"

static std::multimap<ItemType, PurchaseTable::Kind>& Kinds() {
    static std::multimap<ItemType, PurchaseTable::Kind> kinds;
    return kinds;
}

PurchaseTable::PurchaseTable(ItemType type, Kind kind) { Kinds().emplace(type, kind); }

const std::multimap<ItemType, PurchaseTable::Kind>& PurchaseTable::All() { return Kinds(); }

const PurchaseTable::Kind* PurchaseTable::Find(const ShopItemData& row) {
    const Kind* common = nullptr;
    const auto [begin, end] = Kinds().equal_range(row.ItemType());
    for (auto kind = begin; kind != end; ++kind)
        if (!kind->second.sells) common = &kind->second;
        else if (kind->second.sells(row)) return &kind->second;
    return common;
}
