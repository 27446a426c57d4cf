#include "design/feature_tables.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {BLACK_FRIDAY_BUNDLE, "black_friday_bundle", Items<SaleBundleItemData>()},
        {FLASH_SALE_BUNDLE, "flash_sale_bundle", Items<SaleBundleItemData>()},
    };
});
