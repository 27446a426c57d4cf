#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {EVENT_ENHANCE_SUPPORT_DAILY_QUEST, "enhance_daily_quest", Items<QuestItemData>()},
        {EVENT_ENHANCE_SUPPORT_ADVANCE_QUEST, "enhance_advance_quest", Items<QuestItemData>()},
        {EVENT_ENHANCE_SUPPORT_BUNDLE, "enhance_shop_bundle", Items<SaleBundleItemData>()},
        {EVENT_ENHANCE_SUPPORT_SIGN_IN, "enhance_sign_in", Items<GiftItemLocalData>()},
    };
});
