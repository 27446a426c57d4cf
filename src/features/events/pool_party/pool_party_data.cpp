#include "pool_party_data.h"

#include "design/goods/battle_pass_exp_data.h"
#include "design/row_count_check.h"
#include "features/passes/pass_event.h"
#include "screens/item_icon.h"

REGISTER_SECTION(PoolPartyData, .cloud = "pp", .event = "BATTLE_PASS_POOL_PARTY", .load = 261)

static const DesignTable<GiftListData> poolGifts("BattlePassDataLoader/poolPartyFreeGift");
static const DesignTable<GiftListData> poolPaidGifts("BattlePassDataLoader/poolPartyPremiumGift");
static const DesignTable<QuestItemData> poolDailyQuests("BattlePassDataLoader/poolPartyDailyQuest");
static const DesignTable<QuestItemData> poolWeeklyQuests("BattlePassDataLoader/poolPartyWeeklyQuest");
static const DesignTable<SaleBundleItemData> poolPacks("BattlePassDataLoader/poolPartyBundle");
static const DesignTable poolLevels("BattlePassDataLoader/poolPartyLevelExpConfig", EachLine<BattlePassExpData>());
static const RowCountCheck poolTrack(poolLevels, {poolGifts, poolPaidGifts});

static const ItemIcon token(ItemType::POOL_PARTY_EXP, "Icons/items/pool_token");
static const ItemIcon level(ItemType::POOL_PARTY_LEVEL, "UI/level");
static const ItemIcon pass(ItemType::POOL_PARTY_BP, "Icons/events/pool_party");
static constexpr PassConfig config{.event = EventType(61),
                                   .scene = "PoolPartyScene",
                                   .passItem = ItemType::POOL_PARTY_BP,
                                   .levelItem = ItemType::POOL_PARTY_LEVEL,
                                   .pointItem = ItemType::POOL_PARTY_EXP,
                                   .freeGifts = poolGifts,
                                   .paidGifts = poolPaidGifts,
                                   .dailyQuests = poolDailyQuests,
                                   .weeklyQuests = poolWeeklyQuests,
                                   .packs = poolPacks,
                                   .packSource = "pool_party_bundle",
                                   .giftSource = "pool_party_bundle",
                                   .hasLongFirstWeek = true};
static PassEvent<PoolPartyData> event(config);

PoolPartyData::PoolPartyData() : PassData("event_pool_party", config) {}

QuestSet& PoolPartyData::Quests(Period period) const { return event.Quests(period); }

PassLevels PoolPartyData::Levels() const {
    PassLevels levels;
    for (const auto& row : poolLevels) levels.endPoints.push_back(row->exp);
    return levels;
}
