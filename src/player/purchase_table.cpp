#include "purchase_table.h"

#include "base/types/item_type.h"

static std::map<ItemType, PurchaseTable::Kind>& All() {
    static std::map<ItemType, PurchaseTable::Kind> all;
    return all;
}

PurchaseTable::PurchaseTable(ItemType type, Kind kind) { All()[type] = kind; }

const PurchaseTable::Kind* PurchaseTable::Find(ItemType type) {
    const auto kind = All().find(type);
    return kind == All().end() ? nullptr : &kind->second;
}
