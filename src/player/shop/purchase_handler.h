#pragma once
#include "design/goods/shop_item_data.h"

// The rules for buying one type of offer. The feature that sells it registers them in its source file. Where a rule is
// null, the table row decides:
//     static const PurchaseHandler coins(ItemType::ANCIENT_COIN, {.source = "shop_ancient"});
class PurchaseHandler {
public:
    struct Rules {
        const char* source;  // name in analytics
        // Name of the buy button in analytics, for purchases with real money. Null: same as `source`.
        const char* button = nullptr;
        // Decides between features that sell the same type. The feature without this rule gets the remaining rows.
        bool (*isOwnRow)(const ShopItemData& row) = nullptr;
        Gifts (*gifts)(const ShopItemData& row) = nullptr;  // what this player gets
        BaseItem (*price)(const ShopItemData& row) = nullptr;
        bool (*canBuy)(const ShopItemData& row) = nullptr;  // null: CanAcquireAll
        // Counts the purchase when the goods are given. After a payment with real money, `row` has only the id, type
        // and product id.
        void (*onBought)(const ShopItemData& row) = nullptr;
        // Whether the order belongs to a day or week that has ended. Then onBought is not called, so that a late
        // payment does not use up the current limit.
        bool (*isExpired)(const ShopItemData& row, int64_t ordered) = nullptr;
    };
    PurchaseHandler(ItemType type, Rules rules);
    static const Rules* FindRules(const ShopItemData& row);  // null if the row cannot be bought
    static const std::multimap<::ItemType, Rules>& All();
};
