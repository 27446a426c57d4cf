#pragma once
#include "design/goods/shop_item_data.h"

// How each kind of offer is bought. The feature that sells it says so in its own source file; whatever it leaves out is
// as the row says:
//     static const PurchaseHandler coins(ItemType::ANCIENT_COIN, {.source = "shop_ancient"});
class PurchaseHandler {
public:
    struct Rules {
        const char* source;            // in the statistics
        const char* button = nullptr;  // there, when he goes to pay with money; none: as the source
        // Where several features sell under one type: is this row its own? Without it, all that nobody else claims.
        bool (*isOwnRow)(const ShopItemData& row) = nullptr;
        Gifts (*gifts)(const ShopItemData& row) = nullptr;  // what it brings this player
        BaseItem (*price)(const ShopItemData& row) = nullptr;
        bool (*canBuy)(const ShopItemData& row) = nullptr;  // none: he can use all that is in it
        // Counts it, when the goods are given. Paid with money, only the row's id, type and product are known.
        void (*onBought)(const ShopItemData& row) = nullptr;
        // It would have counted in a day or week that is over: a late payment takes nothing from the present one.
        bool (*isExpired)(const ShopItemData& row, int64_t ordered) = nullptr;
    };
    PurchaseHandler(ItemType type, Rules rules);
    static const Rules* FindRules(const ShopItemData& row);  // none for what cannot be bought
    static const std::multimap<::ItemType, Rules>& All();
};
