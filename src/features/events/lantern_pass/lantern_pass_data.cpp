#include "lantern_pass_data.h"

#include "design/base_data.h"
#include "features/passes/pass_event.h"
#include "screens/item_icon.h"

REGISTER_SECTION(LanternPassData, .cloud = "lp", .load = 263)

static const ItemIcon token(ItemType::BP_SEASON_2_EXP, "Icons/items/pass_token");
static const ItemIcon level(ItemType::BP_SEASON_2_LEVEL, "UI/level");
static constexpr PassKind kind{.event = EventType::BATTLE_PASS_SEASON_2_EVENT,
                               .scene = "BattlePassSeaon2Scene",
                               .pass = ItemType::BP_SEASON_2_PREMIUM,
                               .levels = ItemType::BP_SEASON_2_LEVEL,
                               .points = ItemType::BP_SEASON_2_EXP,
                               .freeGifts = LocalDataType::BP_SEASON_2_FREE_REWARD,
                               .paidGifts = LocalDataType::BP_SEASON_2_PREMIUM_REWARD,
                               .dailyQuests = LocalDataType::BP_SEASON_2_DAILY_QUEST,
                               .weeklyQuests = LocalDataType::BP_SEASON_2_WEEKLY_QUEST,
                               .packs = LocalDataType::BP_SEASON_2_BUNDLE,
                               .packSource = "bp_season_2_bundle",
                               .giftSource = "battle_pass_season_2"};
static PassEvent<LanternPassData> event(kind);

LanternPassData::LanternPassData() : PassData("event_lantern_pass", kind) {}

QuestSet& LanternPassData::Quests(Period period) const { return event.Quests(period); }

PassLevels LanternPassData::Levels() const {
    PassLevels levels{.first = 1, .ends = {}};
    for (const auto& row : BaseData::Instance().GetAllLocalData<ValueRow<int>>(LocalDataType::BP_SEASON_2_EXP_CONFIG))
        levels.ends.push_back(row->value);
    return levels;
}
