#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {HALLOWEEN_SHOP, "halloween_shop", Items<SaleBundleItemData>()},
        {HALLOWEEN_SIGN_IN, "halloween_sign_in", Items<GiftItemLocalData>()},
    };
});
