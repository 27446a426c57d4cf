#include "design/feature_tables.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {CUSTOMIZE_PACKAGE_BUNDLE, "customize_package_bundle", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_FREE, "customize_package_select_free", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_ADS, "customize_package_select_ads", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_1, "customize_package_select_1", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_2, "customize_package_select_2", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_3, "customize_package_select_3", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_4, "customize_package_select_4", Items<CustomBundleItemData>()},
    };
});
