#include "design/feature_tables.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/maps/event_map_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {NEW_HALLOWEEN_MAP_DATA, "new_halloween_map_data", Each<GroupIdMapData>()},
        {NEW_HALLOWEEN_MAP_GIFT_DATA, "new_halloween_gift_map_data",
         Items<GiftDropOnMapEventData>(WithoutEmpty(&GiftDropOnMapEventData::rewards))},
        {NEW_HALLOWEEN_SHOP_EXCHANGE, "new_halloween_shop_exchange", ExchangeFloors()},
        {NEW_HALLOWEEN_BUNDLE, "new_halloween_bundle", Items<SaleBundleItemData>()},
    };
});
