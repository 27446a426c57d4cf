#include "purchase_table.h"

#include "base/types/item_type.h"

static std::multimap<ItemType, PurchaseTable::Kind>& All() {
    static std::multimap<ItemType, PurchaseTable::Kind> all;
    return all;
}

PurchaseTable::PurchaseTable(ItemType type, Kind kind) { All().emplace(type, kind); }

const PurchaseTable::Kind* PurchaseTable::Find(const ShopItemData& row) {
    const Kind* common = nullptr;
    const auto [begin, end] = All().equal_range(row.ItemType());
    for (auto kind = begin; kind != end; ++kind)
        if (!kind->second.sells) common = &kind->second;
        else if (kind->second.sells(row)) return &kind->second;
    return common;
}
