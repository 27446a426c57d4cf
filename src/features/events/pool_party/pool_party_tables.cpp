#include "design/feature_tables.h"
#include "design/goods/battle_pass_exp_data.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("BattlePassDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {BATTLE_PASS_POOL_PARTY_FREE, "poolPartyFreeGift", Items<GiftItemLocalData>()},
        {BATTLE_PASS_POOL_PARTY_PREMIUM, "poolPartyPremiumGift", Items<GiftItemLocalData>()},
        {BATTLE_PASS_POOL_PARTY_EXP, "poolPartyLevelExpConfig", Each<BattlePassExpData>()},
        {BATTLE_PASS_POOL_PARTY_BUNDLE, "poolPartyBundle", Items<SaleBundleItemData>()},
        {BATTLE_PASS_POOL_PARTY_DAILY_QUEST, "poolPartyDailyQuest", Items<QuestItemData>()},
        {BATTLE_PASS_POOL_PARTY_WEEKLY_QUEST, "poolPartyWeeklyQuest", Items<QuestItemData>()},
    };
});
