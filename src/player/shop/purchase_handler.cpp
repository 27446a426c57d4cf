#include "purchase_handler.h"

#include "base/types/item_type.h"

static std::multimap<ItemType, PurchaseHandler::Rules>& Handlers() {
    static std::multimap<ItemType, PurchaseHandler::Rules> handlers;
    return handlers;
}

PurchaseHandler::PurchaseHandler(ItemType type, Rules rules) { Handlers().emplace(type, rules); }

const std::multimap<ItemType, PurchaseHandler::Rules>& PurchaseHandler::All() { return Handlers(); }

const PurchaseHandler::Rules* PurchaseHandler::FindRules(const ShopItemData& row) {
    const Rules* common = nullptr;
    const auto [begin, end] = Handlers().equal_range(row.ItemType());
    for (auto handler = begin; handler != end; ++handler)
        if (!handler->second.isOwnRow) common = &handler->second;
        else if (handler->second.isOwnRow(row)) return &handler->second;
    return common;
}
