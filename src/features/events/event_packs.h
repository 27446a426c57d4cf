#pragma once
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "limited_purchases.h"
#include "player/profile.h"
#include "player/shop/purchase_handler.h"

template<class... Tables>
Rows<SaleBundleItemData> JoinPacks(const Tables&... tables) {
    Rows<SaleBundleItemData> packs;
    (packs.insert(packs.end(), tables.begin(), tables.end()), ...);
    return packs;
}

// Begins a new day for the daily limits of an event's packs.
//     static const DayRollover newDay(10, BeginPackDay<MidwinterData>);
template<class Data>
void BeginPackDay() {
    Profile<Data>().packs.BeginDay();
    Profile<Data>().SaveSoon();
}

// Purchase rules that sell an event's packs only while the event is open, up to the limit in each pack's row. `Data`
// needs a LimitedPurchases named `packs`, and Packs(), which returns the rows.
//     static const PurchaseHandler packs(ItemType::SaleBundle, EventPacks<MoonFestivalData>("mid_autumn_shop"));
template<class Data>
struct EventPacks {
    // Returns the table's row for `row`, or null. After a payment only the product ID of `row` is reliable. Packs that
    // are not sold for money have no product ID and are compared by address.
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
                    // Count the table's row, since one from a payment lacks the limits.
                    Profile<Data>().packs.Add(*Find(row));
                    Profile<Data>().SaveSoon();
                },
            .isExpired = [](const ShopItemData& row,
                            int64_t ordered) { return LimitedPurchases::IsFromEarlierDay(*Find(row), ordered); }};
    }
};
