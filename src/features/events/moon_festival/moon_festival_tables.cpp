#include "design/feature_tables.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {AUTUMN_FESTIVAL_RABBIT_BUNDLE, "autumn_festival_rabbit_bundle", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_MOON_BUNDLE, "autumn_festival_moon_bundle", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_EXCHANGE_DATA, "autumn_festival_exchange_data", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_BONUS_DATA, "autumn_festival_bonus_data", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_SHOP_DATA, "autumn_festival_shop_data", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_GIFT_QUEST, "autumn_festival_gift_quest", Items<BaseItemData>()},
    };
});
