#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/maps/event_map_data.h"
#include "design/units/stat_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {SWAN_DAYS_GROUP_MAP_ID_DATA, "vudezedGroupMapId", Each<GroupIdMapData>()},
        {SWAN_DAYS_MAP_GIFT_DATA, "vudezedGiftDropOnMap",
         Items<GiftDropOnMapEventData>(WithoutEmpty(&GiftDropOnMapEventData::rewards))},
        {SWAN_DAYS_SHOP_EXCHANGE, "vudezedShopExchange", ExchangeFloors()},
        {SWAN_DAYS_BUNDLE, "vudezedBundle", Items<SaleBundleItemData>()},
        {SWAN_DAYS_BLESSING_BUFF, "vudezedBlessingBuff", Each<StatItemLocalData>()},
        {SWAN_DAYS_BATTLE_PASS_LEVEL_CONFIG, "vudezedBattlePassLevelConfig", Values<int>("level")},
        {SWAN_DAYS_BATTLE_PASS_FREE_REWARD, "vudezedBattlePassFreeReward",
         Items<GiftItemLocalData>(WithoutEmpty(&GiftItemLocalData::itemsData))},
        {SWAN_DAYS_BATTLE_PASS_PREMIUM_REWARD, "vudezedBattlePassPremiumReward",
         Items<GiftItemLocalData>(WithoutEmpty(&GiftItemLocalData::itemsData))},
        {SWAN_DAYS_BATTLE_PASS_BUNDLE, "vudezedBattlePassBundle", Items<SaleBundleItemData>()},
    };
});
