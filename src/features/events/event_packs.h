#pragma once
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "limited_purchases.h"
#include "player/profile.h"
#include "player/shop/purchase_handler.h"

// What several tables sell.
template<class... Tables>
Rows<SaleBundleItemData> JoinPacks(const Tables&... tables) {
    Rows<SaleBundleItemData> packs;
    (packs.insert(packs.end(), tables.begin(), tables.end()), ...);
    return packs;
}

// How an event's packs are bought: while it is open, and as often as their rows say. `Data` has `packs`, a record of
// LimitedPurchases, and Packs(), the rows.
//     static const PurchaseHandler packs(ItemType::SaleBundle, EventPacks<MoonFestivalData>("mid_autumn_shop"));
template<class Data>
struct EventPacks {
    // A row that was paid for with money is known by its product alone; the others have none, and are themselves.
    static std::shared_ptr<const SaleBundleItemData> Find(const ShopItemData& row) {
        for (const auto& pack : Profile<Data>().Packs())
            if (row.IsSoldForMoney() ? pack->productID == row.productID : pack.get() == &row) return pack;
        return nullptr;
    }
    const char* source;
    explicit EventPacks(const char* s) : source(s) {}
    operator PurchaseHandler::Rules() const {
        return {
            .source = source,
            .isOwnRow = [](const ShopItemData& row) { return Find(row) != nullptr; },
            .canBuy =
                [](const ShopItemData& row) { return Profile<Data>().IsOpen() && Profile<Data>().packs.CanTake(row); },
            .onBought =
                [](const ShopItemData& row) {
                    Profile<Data>().packs.Add(*Find(row));  // one that was paid for lacks its limits
                    Profile<Data>().SaveSoon();
                },
            .isExpired = [](const ShopItemData& row,
                            int64_t ordered) { return LimitedPurchases::IsFromEarlierDay(*Find(row), ordered); }};
    }
};
