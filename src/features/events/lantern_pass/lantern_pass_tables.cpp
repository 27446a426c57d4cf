#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("BattlePassDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {BP_SEASON_2_LEVEL_CONFIG, "season2LevelConfig", Values<int>("level")},
        {BP_SEASON_2_EXP_CONFIG, "season2ExpLevelUpConfig", Values<int>("exp")},
        {BP_SEASON_2_FREE_REWARD, "season2FreeReward", Items<GiftItemLocalData>()},
        {BP_SEASON_2_PREMIUM_REWARD, "season2PremiumReward", Items<GiftItemLocalData>()},
        {BP_SEASON_2_BUNDLE, "season2Bundle", Items<SaleBundleItemData>()},
        {BP_SEASON_2_DAILY_QUEST, "season2DailyQuests", Items<QuestItemData>()},
        {BP_SEASON_2_WEEKLY_QUEST, "season2WeeklyQuests", Items<BpWeeklyQuestItemData>()},
    };
});
