#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {VALENTINES_DARK_LOVE_BUNDLE, "_valentinesDarkLove", Items<SaleBundleItemData>()},
        {VALENTINES_DEMON_ANGEL_BUNDLE, "_valentinesDemonAngel", Items<SaleBundleItemData>()},
        {VALENTINES_DAILY_LOGIN, "_valentinesDailyLogin", Items<GiftItemLocalData>()},
        {VALENTINES_SHOP, "_valentinesShop", Items<SaleBundleItemData>()},
    };
});
