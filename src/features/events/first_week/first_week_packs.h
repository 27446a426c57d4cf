#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "player/shop/purchases.h"

// The packs of the first week, which open day by day, and the bottomless bag.
class FirstWeekPacks {
public:
    static Rows<SaleBundleItemData> All();                   // packs offered to this player, by opening day
    static std::shared_ptr<const SaleBundleItemData> Bag();  // null if nothing is sold for money
    static int CountNew();                                   // packs that the player can buy and has not seen
    static void Buy(const std::shared_ptr<const SaleBundleItemData>& pack, Purchases::Callback callback);
};
