#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {EVENT_REFUND_GIFT, "refundGiftData", Items<GiftItemData>()},
        {EVENT_REFUND_QUEST, "refundQuestData", Items<QuestItemData>()},
        {EVENT_REFUND_COUNT_GIFT, "countRefundGiftData", Items<GiftItemData>()},
        {EVENT_REFUND_COUNT_QUEST, "countRefundQuestData", Items<QuestItemData>()},
    };
});
