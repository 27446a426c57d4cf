#include "lantern_pass_data.h"

#include "design/row_count_check.h"
#include "features/passes/pass_event.h"
#include "screens/item_icon.h"

REGISTER_SECTION(LanternPassData, .cloud = "lp", .event = "BATTLE_PASS_SEASON_2_EVENT", .load = 263)

static const DesignTable<GiftListData> lanternGifts("BattlePassDataLoader/season2FreeReward");
static const DesignTable<GiftListData> lanternPaidGifts("BattlePassDataLoader/season2PremiumReward");
static const DesignTable<QuestItemData> lanternDailyQuests("BattlePassDataLoader/season2DailyQuests");
static const DesignTable<QuestItemData> lanternWeeklyQuests("BattlePassDataLoader/season2WeeklyQuests",
                                                            ItemsById<PassQuestItemData>());
static const DesignTable<SaleBundleItemData> lanternPacks("BattlePassDataLoader/season2Bundle");
static const DesignTable lanternLevels("BattlePassDataLoader/season2ExpLevelUpConfig", ValueColumn<int>("exp"));
static const RowCountCheck lanternTrack(lanternLevels, {lanternGifts, lanternPaidGifts});

static const ItemIcon token(ItemType::BP_SEASON_2_EXP, "Icons/items/pass_token");
static const ItemIcon level(ItemType::BP_SEASON_2_LEVEL, "UI/level");
static const ItemIcon pass(ItemType::BP_SEASON_2_PREMIUM, "Icons/events/lantern_pass");
static constexpr PassConfig config{.event = EventType(66),
                                   .scene = "BattlePassSeaon2Scene",
                                   .passItem = ItemType::BP_SEASON_2_PREMIUM,
                                   .levelItem = ItemType::BP_SEASON_2_LEVEL,
                                   .pointItem = ItemType::BP_SEASON_2_EXP,
                                   .freeGifts = lanternGifts,
                                   .paidGifts = lanternPaidGifts,
                                   .dailyQuests = lanternDailyQuests,
                                   .weeklyQuests = lanternWeeklyQuests,
                                   .packs = lanternPacks,
                                   .packSource = "bp_season_2_bundle",
                                   .giftSource = "battle_pass_season_2"};
static PassEvent<LanternPassData> event(config);

LanternPassData::LanternPassData() : PassData("event_lantern_pass", config) {}

QuestSet& LanternPassData::Quests(Period period) const { return event.Quests(period); }

PassLevels LanternPassData::Levels() const {
    PassLevels levels{.firstLevel = 1, .endPoints = {}};
    for (const auto& row : lanternLevels) levels.endPoints.push_back(row->value);
    return levels;
}
