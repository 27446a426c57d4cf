#include "design/feature_tables.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {TAVISH_PRE_LAUNCH, "zozaduv_pre_launch", Items<SaleBundleItemData>()},
        {TAVISH_LAUNCH, "zozaduv_launch", Items<SaleBundleItemData>()},
        {TAVISH_BLESSING, "_zozaduvBlessingBundle", Items<TavishBlessingBundleItem>()},
    };
});
