#include "design/feature_tables.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {BATTLE_ORDER_ELITE_BUNDLE, "battleOrderEliteBundleText",
         Items<SaleBundleBattleOrderItemData>(Typed(ItemType::BattleOrderBundle))},
        {BATTLE_ORDER_DAILY_QUEST, "battleOrderDailyQuestText", Items<QuestItemData>()},
        {BATTLE_ORDER_ADVANCE_QUEST, "battleOrderAdvanceQuestText", Items<QuestItemData>()},
        {BATTLE_ORDER_EXCHANGE_NORMAL, "battleOrderNormalExchangeText", Items<SaleBundleItemData>()},
        {BATTLE_ORDER_EXCHANGE_ELITE, "battleOrderEliteExchangeText", Items<SaleBundleItemData>()},
        {BATTLE_ORDER_SKIP_BUNDLE, "battleOrderSkipBundleText",
         Items<SaleBundleItemData>(Typed(ItemType::BattleOrderSkip))},
    };
});
