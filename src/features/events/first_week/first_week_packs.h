#pragma once
#include "design/goods/sale_bundle_item_data.h"
#include "player/shop/purchases.h"

// What the first week sells: packs that open day by day, and the bottomless bag.
class FirstWeekPacks {
public:
    static Rows<SaleBundleItemData> All();                   // that this player is offered, the first to open first
    static std::shared_ptr<const SaleBundleItemData> Bag();  // none where nothing is sold for money
    static int CountNew();                                   // that he can buy and has not looked at
    static void Buy(const std::shared_ptr<const SaleBundleItemData>& pack, Purchases::Callback callback);
};
