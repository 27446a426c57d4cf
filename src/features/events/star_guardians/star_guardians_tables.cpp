#include "design/feature_tables.h"
#include "design/gift_item_data.h"
#include "design/quest_item_data.h"
#include "design/sale_bundle_item_data.h"
#include "design/shop_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {VOVE_ROZORAZE_DAILY_CHECK_IN, "_voveRozorazeDailyCheckIn", Items<GiftItemLocalData>()},
        {VOVE_ROZORAZE_DAILY_QUEST, "_voveRozorazeQuest", Items<QuestItemData>()},
        {VOVE_ROZORAZE_EXCHANGE_SHOP, "_voveRozorazeExchageShop", Items<ShopExchangeItemData>()},
        {VOVE_ROZORAZE_BUNDLE, "_voveRozorazeBundle", Items<SaleBundleItemData>()},
    };
});
