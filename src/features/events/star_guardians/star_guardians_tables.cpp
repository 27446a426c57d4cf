#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {STAR_GUARDIANS_DAILY_CHECK_IN, "_voveRozorazeDailyCheckIn", Items<GiftItemLocalData>()},
        {STAR_GUARDIANS_DAILY_QUEST, "_voveRozorazeQuest", Items<QuestItemData>()},
        {STAR_GUARDIANS_EXCHANGE_SHOP, "_voveRozorazeExchageShop", Items<ShopExchangeItemData>()},
        {STAR_GUARDIANS_BUNDLE, "_voveRozorazeBundle", Items<SaleBundleItemData>()},
    };
});
