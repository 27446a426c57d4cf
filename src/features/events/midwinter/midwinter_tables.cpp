#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {EVENT_CHRISTMAS_QUEST, "christmasQuestData", Items<QuestItemData>()},
        {EVENT_CHRISTMAS_COUNT_QUEST, "countChristmasQuestData", Items<QuestItemData>()},
        {EVENT_CHRISTMAS_EXCHANGE_REWARDS, "exchangeGiftData", Items<EventChristmasExchangeData>()},
        {EVENT_CHRISTMAS_HERO_SKIN_BUNDLE, "christmasHeroSkinBundle", Items<SaleBundleItemData>()},
        {EVENT_CHRISTMAS_HOHOHO_BUNDLE, "christmasHohohoData", Items<SaleBundleItemData>()},
        {EVENT_CHRISTMAS_CAMPAIGN_BONUS, "christmasLimitCampaignBonusData", Each<BaseItemData>()},
    };
});
