#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/shop_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {PREMIUM_CHECK_IN_BUNDLE_1, "premium_check_in_bundle_1", Each<ShopItemData>()},
        {PREMIUM_CHECK_IN_BUNDLE_2, "premium_check_in_bundle_2", Each<ShopItemData>()},
        {PREMIUM_CHECK_IN_1, "premium_check_in_1", Items<GiftItemLocalData>()},
        {PREMIUM_CHECK_IN_2, "premium_check_in_2", Items<GiftItemLocalData>()},
        {PREMIUM_CHECK_IN_FREE_1, "premium_check_in_free_1", Items<DailyGiftLocalData>()},
        {PREMIUM_CHECK_IN_FREE_2, "premium_check_in_free_2", Items<DailyGiftLocalData>()},
    };
});
