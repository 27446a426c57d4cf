#include "ads_data.h"
#include "crystal_mine_data.h"
#include "design/loaders.h"
#include "design/maps/challenge_data.h"
#include "design/table_list.h"
#include "design/texts/language_data.h"
#include "design/units/stat_item_data.h"
#include "gift_item_data.h"
#include "quest_item_data.h"
#include "rune_item.h"
#include "sale_bundle_item_data.h"

static void LoadSocial(DesignTables& tables) {
    LoadTables(tables, "SocialDataLoader", {{LocalDataType::Social, "facebook", Each<SocialGiftRow>(), 4}});
    ReadChecked("SocialDataLoader/country", [&](const Table& table) {
        for (const Row row : table)
            if (!tables.countries.emplace(row.Need<std::string>("code"), row.Need<std::string>("name")).second)
                row.Fail("code", "a country that is not there yet");
        return 0;
    });
}

// Each ladder is a table of its own; the server chooses one.
static void LoadVideoLadders(DesignTables& tables) {
    Rows<DesignRow> ladders;
    for (const std::string& name : NumberedTables("DailyGiftDataLoader/rewardVideos")) {
        auto ladder = std::make_shared<ListRow<RewardVideoData>>();
        const auto steps =
            ReadChecked(name, [](const Table& table) { return ReadGroups<RewardVideoData>(table, "id"); });
        ladder->rows = {steps.begin(), steps.end()};
        ladders.push_back(ladder);
    }
    tables.SetLocalData(ladders, LocalDataType::AdsRewardVideo);
}

static void LoadCup(DesignTables& tables) {
    using enum LocalDataType;
    std::vector<TableEntry> entries;
    const std::pair<LocalDataType, const char*> buffs[] = {
        {TOURNAMENT_HP_BUFF_STAT, "hpBuffStat"},
        {TOURNAMENT_MOVESPEED_BUFF_STAT, "moveSpeedBuffStat"},
        {TOURNAMENT_ATTACKSPEED_BUFF_STAT, "attackSpeedBuffStat"},
        {TOURNAMENT_ARMOR_BUFF_STAT, "armorBuffStat"},
        {TOURNAMENT_RESISTANCE_BUFF_STAT, "resistanceBuffStat"},
        {TOURNAMENT_DAMAGE_BUFF_STAT, "damageBuffStat"},
        {TOURNAMENT_CRITRATE_BUFF_STAT, "critRateBuffStat"},
        {TOURNAMENT_CRITDAMAGE_BUFF_STAT, "critDamageBuffStat"},
        {TOURNAMENT_LIFESTEAL_BUFF_STAT, "lifeStealBuffStat"},
        {TOURNAMENT_ATTACK_RANGE_BUFF_STAT, "attackRangeBuffStat"},
        {TOURNAMENT_HP_REGEN_BUFF_STAT, "hpRegenBuffStat"},
        {TOURNAMENT_TIME_SPAWN_BUFF_STAT, "timeRespawnBuffStat"},
        {TOURNAMENT_SKILL_COOLDOWN_BUFF_STAT, "skillCooldownBuffStat"}};
    constexpr size_t levels = 7;  // by level, the first row unused
    for (const auto& [type, file] : buffs) entries.push_back({type, file, Each<StatItemLocalData>(), levels});
    entries.push_back({TOURNAMENT_ROLL_HERO_COST, "rollHeroCost", Each<BaseItemData>()});
    entries.push_back({TOURNAMENT_ROLL_STAT_COST, "rollStatCost", Each<BaseItemData>()});
    entries.push_back({TOURNAMENT_UPGRADE_STAT_COST, "upgradeStatCost", Each<BaseItemData>(), levels});
    entries.push_back({TOURNAMENT_GIFT_NEW_MECHANIC, "tournamentGift", Items<GiftItemLocalData>()});
    LoadTables(tables, "TournamentDataLoader", entries);
}

// Codes stand in a column for each event: "event_1...", "event_2...", "event_3...".
static void LoadGiftCodes(DesignTables& tables) {
    Rows<ValueRow<std::string>> codes[3];
    const auto read = [&](const Table& table) {
        for (const Row row : table)
            for (const std::string_view column : table.Columns())
                for (size_t event = 0; event < std::size(codes); ++event)
                    if (column.starts_with("event_" + std::to_string(event + 1)))
                        codes[event].push_back(std::make_shared<ValueRow<std::string>>(std::string(row.Cell(column))));
        return 0;
    };
    ReadChecked("GiftCodeEventDataLoader/tripleEventData", read, 0);
    tables.SetLocalData(codes[0], LocalDataType::TRIPLE_EVENT_GIFTCODE0);
    tables.SetLocalData(codes[1], LocalDataType::TRIPLE_EVENT_GIFTCODE1);
    tables.SetLocalData(codes[2], LocalDataType::TRIPLE_EVENT_GIFTCODE2);
}

static void LoadPremiumRewards(DesignTables& tables) {
    ReadChecked(
        "RewardPremiumDataLoader/rewardData",
        [&](const Table& table) {
            for (const Row row : table) {
                const bool isRune = row.Need<ItemType>("type") == ItemType::Rune;
                tables.premiumRewards.push_back(isRune ? std::make_shared<RuneItem>() : std::make_shared<BaseItem>());
                tables.premiumRewards.back()->ParseData(row);
            }
            return 0;
        },
        0);
}

void LoadDaily(DesignTables& tables) {
    using enum LocalDataType;
    LoadTables(tables, "QuestDataLoader",
               {{QuestNormal, "quest", Items<QuestItemData>()},
                {QuestAchievement, "achievement", Items<QuestItemData>()},
                {QUEST_DAILY, "daily_quests", Items<QuestItemData>()},
                {QUEST_WEEKLY, "weekly_quests", Items<QuestItemData>()}});
    LoadTables(tables, "DailyGiftDataLoader", {{DailyGift, "dailyGift", Each<DailyGiftLocalData>(), 28}});
    LoadVideoLadders(tables);
    LoadTables(tables, "DailyFortuneDataLoader",
               {{DAILY_FORTUNE_GIFT, "dailyFortuneGift", Each<SpinItemData>()},
                {DAILY_SUPER_FORTUNE_GIFT, "supperFortuneGift", Each<SpinItemData>()},
                {DAILY_FORTUNE_SHOP, "dailyFortuneShop", Items<SaleBundleItemData>()},
                {DAILY_FORTUNE_BONUS, "dailyFortuneBonus", Items<SaleBundleItemData>()}});
    LoadTables(tables, "DailyAdsLimitDataLoader", {{DAILY_ADS_LIMIT_DATA, "csvData", Each<AdsLimitData>()}});
    LoadTables(tables, "ItemDropAdsDataLoader", {{ITEM_DROP_ADS, "itemDropAdsDataText", Each<ItemDropAdsData>()}});
    LoadSocial(tables);
    LoadTables(tables, "LanguageDataLoader", {{Language, "languageTextAsset", Each<LanguageData>(), 16}});
    LoadTables(tables, "ChallengeDataLoader",
               {{ChallengeMode, "_challengeTextAsset", Groups<ChallengeData>("map_id")}});
    LoadTables(tables, "CrystalMineDataLoader", {{CrystalMine, "crystalMine", Each<CrystalMineData>()}});
    LoadCup(tables);
    LoadGiftCodes(tables);
    LoadPremiumRewards(tables);
}
