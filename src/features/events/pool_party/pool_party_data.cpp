#include "pool_party_data.h"

#include "design/base_data.h"
#include "design/goods/battle_pass_exp_data.h"
#include "features/passes/pass_event.h"
#include "screens/item_icon.h"

REGISTER_SECTION(PoolPartyData, .cloud = "pp", .load = 261)

static const ItemIcon token(ItemType::POOL_PARTY_EXP, "Icons/items/pool_token");
static const ItemIcon level(ItemType::POOL_PARTY_LEVEL, "UI/level");
static constexpr PassKind kind{.event = EventType::BATTLE_PASS_POOL_PARTY,
                               .scene = "PoolPartyScene",
                               .pass = ItemType::POOL_PARTY_BP,
                               .levels = ItemType::POOL_PARTY_LEVEL,
                               .points = ItemType::POOL_PARTY_EXP,
                               .freeGifts = LocalDataType::BATTLE_PASS_POOL_PARTY_FREE,
                               .paidGifts = LocalDataType::BATTLE_PASS_POOL_PARTY_PREMIUM,
                               .dailyQuests = LocalDataType::BATTLE_PASS_POOL_PARTY_DAILY_QUEST,
                               .weeklyQuests = LocalDataType::BATTLE_PASS_POOL_PARTY_WEEKLY_QUEST,
                               .packs = LocalDataType::BATTLE_PASS_POOL_PARTY_BUNDLE,
                               .packSource = "pool_party_bundle",
                               .giftSource = "pool_party_bundle",
                               .lastsFourWeeks = true};
static PassEvent<PoolPartyData> event(kind);

PoolPartyData::PoolPartyData() : PassData("event_pool_party", kind) {}

QuestSet& PoolPartyData::Quests(Period period) const { return event.Quests(period); }

PassLevels PoolPartyData::Levels() const {
    PassLevels levels;
    for (const auto& row :
         BaseData::Instance().GetAllLocalData<BattlePassExpData>(LocalDataType::BATTLE_PASS_POOL_PARTY_EXP))
        levels.ends.push_back(row->exp);
    return levels;
}
