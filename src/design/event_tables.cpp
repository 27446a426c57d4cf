#include "event_map_data.h"
#include "gift_item_data.h"
#include "group_item_data.h"
#include "loaders.h"
#include "quest_item_data.h"
#include "random_item_data.h"
#include "sale_bundle_item_data.h"
#include "stat_item_data.h"
#include "table_list.h"

// Conditions stand on the bundle's own lines.
static Draft<SaleBundleItemData> ReadWithConditions(const Table& table) {
    auto bundles = ReadItems<SaleBundleItemData>(table);
    for (const Row row : table) {
        if (row.Cell("condition_type").empty()) continue;
        auto condition = std::make_shared<SaleBundleConditionData>();
        condition->ParseData(row);
        bundles[size_t(row.Need<int>("item_id"))]->conditions.push_back(condition);
    }
    return bundles;
}

static Draft<SaleBundleItemData> ReadFirstWeek(const Table& table) {
    return ReadItems<SaleBundleItemData>(table, [](int id) -> std::shared_ptr<SaleBundleItemData> {
        constexpr int winning = 4;
        return id == winning ? std::make_shared<SaleBundleWinningItemData>() : std::make_shared<SaleBundleItemData>();
    });
}

// Every floor of a shop has rows of its own.
static Draft<GroupItemData<ShopExchangeItemData>> ReadExchangeFloors(const Table& table) {
    Draft<GroupItemData<ShopExchangeItemData>> floors;
    std::map<std::pair<int, int>, std::shared_ptr<ShopExchangeItemData>> rows;
    for (const Row row : table) {
        const int floor = row.Need<int>("group_id");
        if (floor < 0 || floor > int(floors.size())) row.Fail("group_id", "this floor or the next one");
        if (floor == int(floors.size())) floors.push_back(std::make_shared<GroupItemData<ShopExchangeItemData>>());
        auto& item = rows[{floor, row.Need<int>("item_id")}];
        if (!item) {
            item = std::make_shared<ShopExchangeItemData>();
            item->ParseData(row);
            item->SetType(row.Need<int>("item_type"));
            floors[size_t(floor)]->ItemData.push_back(item);
        }
        item->AddData(row);
    }
    return floors;
}

template<class T>
static void LoadLists(DesignTables& tables, LocalDataType type, const std::string& folder) {
    Rows<DesignRow> lists;
    for (const std::string& name : NumberedTables(folder)) {
        auto list = std::make_shared<ListRow<T>>();
        const auto rows = ReadChecked(name, [](const Table& table) { return ReadItems<T>(table); });
        list->rows = {rows.begin(), rows.end()};
        lists.push_back(list);
    }
    tables.SetLocalData(lists, type);
}

void LoadEvents(DesignTables& tables) {
    using enum LocalDataType;
    const auto full = WithoutEmpty(&GiftItemLocalData::ItemsData);
    const auto filled = WithoutEmpty(&SaleBundleItemData::itemList);
    const auto rewarded = WithoutEmpty(&GiftDropOnMapEventData::Rewards);
    const std::vector<TableEntry> entries = {
        // random gifts
        {GIFT_RANDOM, "gifts_random", Items<RandomItemLocalData>()},
        // refund
        {EVENT_REFUND_GIFT, "refundGiftData", Items<GiftItemData>()},
        {EVENT_REFUND_QUEST, "refundQuestData", Items<QuestItemData>()},
        {EVENT_REFUND_COUNT_GIFT, "countRefundGiftData", Items<GiftItemData>()},
        {EVENT_REFUND_COUNT_QUEST, "countRefundQuestData", Items<QuestItemData>()},
        // Christmas
        {EVENT_CHRISTMAS_QUEST, "christmasQuestData", Items<QuestItemData>()},
        {EVENT_CHRISTMAS_COUNT_QUEST, "countChristmasQuestData", Items<QuestItemData>()},
        {EVENT_CHRISTMAS_EXCHANGE_REWARDS, "exchangeGiftData", Items<EventChristmasExchangeData>()},
        {EVENT_CHRISTMAS_HERO_SKIN_BUNDLE, "christmasHeroSkinBundle", Items<SaleBundleItemData>()},
        {EVENT_CHRISTMAS_HOHOHO_BUNDLE, "christmasHohohoData", Items<SaleBundleItemData>()},
        {EVENT_CHRISTMAS_CAMPAIGN_BONUS, "christmasLimitCampaignBonusData", Each<BaseItemData>()},
        // new year
        {EVENT_NEW_YEAR_EXCHANGE_PIECE_HERO, "exchangePieceHeroData", Items<ExchangePieceHeroGiftData>()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_0, "runePackRandom0", RandomRoot()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_1, "runePackRandom1", RandomRoot()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_2, "runePackRandom2", RandomRoot()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_WHEEL_TICKET, "wheelTicketRandom3", RandomRoot()},
        {EVENT_NEW_YEAR_RATE_DROP_PIECE_HERO_STORY, "rateDropPieceFromPlayStoryModeData", Items<RandomItemLocalData>()},
        {EVENT_NEW_YEAR_RATE_PIECE_HERO_STORY, "rateDropPieceHeroStoryData", RandomRoot()},
        {EVENT_NEW_YEAR_RATE_PIECE_HERO_IAP, "rateSpinPieceHeroIAPData", RandomRoot()},
        {EVENT_NEW_YEAR_RATE_RUNE_IAP, "rateSpinRuneIAPData", RandomRoot()},
        {EVENT_NEW_YEAR_IAP, "shopIAPData", Items<SaleBundleItemData>()},
        {EVENT_NEW_YEAR_SALE_BUNDLE, "newYearSalebundleData", Items<SaleBundleItemData>()},
        {EVENT_NEW_YEAR_SALE_BUNDLE_DAILY_RECEIVE, "newYearDailyReceiveData", Items<SaleBundleItemData>()},
        {NEW_YEAR_WHEEL_SPIN, "wheelSpinData", Items<RandomItemLocalData>()},
        {NEW_YEAR_WHEEL_GIFT_BONUS, "wheelGiftBonusData", Items<SaleBundleItemData>()},
        {NEW_YEAR_WHEEL_GIFT_SELECTED, "wheelGiftSelectedData", Items<SaleBundleItemData>()},
        // seven-day
        {EVENT_SEVEN_DAY_OFFLINE_SIGN_IN_GIFT, "sevenDaySignInQuestText", Items<GiftItemLocalData>(full)},
        {EVENT_SEVEN_DAY_OFFLINE_SIGN_IN_BONUS_GIFT, "sevenDayBonusSignInQuestText", Items<GiftItemLocalData>(full)},
        {EVENT_SEVEN_DAY_OFFLINE_SALE_BUNDLE, "sevenDayMysticBagText", Items<SaleBundleItemData>()},
        {EVENT_SEVEN_DAY_RATE_RUNE, "sevenDayRateSpinRuneText", RandomRoot()},
        {SEVEN_DAY_QUEST, "sevenDayQuestText", Items<SevenDayQuestItemData>()},
        {EVENT_SEVEN_DAY_MINI_GIFT, "eventDayMinigiftText",
         Items<SaleBundleItemData>(filled, Typed(ItemType::SaleBundle))},
        {EVENT_SEVEN_DAY_BUNDLE, "eventDayBundleText",
         ReadThen<SaleBundleItemData>(ReadFirstWeek, filled, Typed(ItemType::SaleBundle))},
        // battle order
        {BATTLE_ORDER_ELITE_BUNDLE, "battleOrderEliteBundleText",
         Items<SaleBundleBattleOrderItemData>(Typed(ItemType::BattleOrderBundle))},
        {BATTLE_ORDER_DAILY_QUEST, "battleOrderDailyQuestText", Items<QuestItemData>()},
        {BATTLE_ORDER_ADVANCE_QUEST, "battleOrderAdvanceQuestText", Items<QuestItemData>()},
        {BATTLE_ORDER_EXCHANGE_NORMAL, "battleOrderNormalExchangeText", Items<SaleBundleItemData>()},
        {BATTLE_ORDER_EXCHANGE_ELITE, "battleOrderEliteExchangeText", Items<SaleBundleItemData>()},
        {BATTLE_ORDER_SKIP_BUNDLE, "battleOrderSkipBundleText",
         Items<SaleBundleItemData>(Typed(ItemType::BattleOrderSkip))},
        // autumn festival
        {AUTUMN_FESTIVAL_RABBIT_BUNDLE, "autumn_festival_rabbit_bundle", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_MOON_BUNDLE, "autumn_festival_moon_bundle", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_EXCHANGE_DATA, "autumn_festival_exchange_data", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_BONUS_DATA, "autumn_festival_bonus_data", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_SHOP_DATA, "autumn_festival_shop_data", Items<SaleBundleItemData>()},
        {AUTUMN_FESTIVAL_GIFT_QUEST, "autumn_festival_gift_quest", Items<BaseItemData>()},
        // Great War
        {GREAT_WAR_CAMPAIGN_NORMAL, "great_war_campaign_normal", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_NORMAL_PRE, "great_war_campaign_normal_pre", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_NIGHTMARE, "great_war_campaign_nightmare", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_NIGHTMARE_PRE, "great_war_campaign_nightmare_pre", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_CHALLENGE, "great_war_campaign_challenge", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_CHALLENGE_PRE, "great_war_campaign_challenge_pre", Each<ShopItemData>()},
        {GREAT_WAR_BATTLE_PASS, "great_war_battle_pass", Each<ShopItemData>()},
        {GREAT_WAR_CAMPAIGN_BONUS, "great_war_campaign_bonus", ReadThen<SaleBundleItemData>(ReadWithConditions)},
        {GREAT_WAR_CAMPAIGN_BONUS_PRE, "great_war_campaign_bonus_pre",
         ReadThen<SaleBundleItemData>(ReadWithConditions)},
        {GREAT_WAR_SHOP, "great_war_shop", ReadThen<SaleBundleItemData>(ReadWithConditions)},
        // Halloween
        {HALLOWEEN_SHOP, "halloween_shop", Items<SaleBundleItemData>()},
        {HALLOWEEN_SIGN_IN, "halloween_sign_in", Items<GiftItemLocalData>()},
        // Black Friday
        {BLACK_FRIDAY_BUNDLE, "black_friday_bundle", Items<SaleBundleItemData>()},
        // Zozaduv
        {ZOZADUV_PRE_LAUNCH, "zozaduv_pre_launch", Items<SaleBundleItemData>()},
        {ZOZADUV_LAUNCH, "zozaduv_launch", Items<SaleBundleItemData>()},
        // Valentine's
        {VALENTINES_DARK_LOVE_BUNDLE, "_valentinesDarkLove", Items<SaleBundleItemData>()},
        {VALENTINES_DEMON_ANGEL_BUNDLE, "_valentinesDemonAngel", Items<SaleBundleItemData>()},
        {VALENTINES_DAILY_LOGIN, "_valentinesDailyLogin", Items<GiftItemLocalData>()},
        {VALENTINES_SHOP, "_valentinesShop", Items<SaleBundleItemData>()},
        // flash sale
        {FLASH_SALE_BUNDLE, "flash_sale_bundle", Items<SaleBundleItemData>()},
        // enhance support
        {EVENT_ENHANCE_SUPPORT_DAILY_QUEST, "enhance_daily_quest", Items<QuestItemData>()},
        {EVENT_ENHANCE_SUPPORT_ADVANCE_QUEST, "enhance_advance_quest", Items<QuestItemData>()},
        {EVENT_ENHANCE_SUPPORT_BUNDLE, "enhance_shop_bundle", Items<SaleBundleItemData>()},
        {EVENT_ENHANCE_SUPPORT_SIGN_IN, "enhance_sign_in", Items<GiftItemLocalData>()},
        // customisable package
        {CUSTOMIZE_PACKAGE_BUNDLE, "customize_package_bundle", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_FREE, "customize_package_select_free", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_ADS, "customize_package_select_ads", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_1, "customize_package_select_1", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_2, "customize_package_select_2", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_3, "customize_package_select_3", Items<CustomBundleItemData>()},
        {CUSTOMIZE_PACKAGE_SELECT_4, "customize_package_select_4", Items<CustomBundleItemData>()},
        // premium check-in
        {PREMIUM_CHECK_IN_BUNDLE_1, "premium_check_in_bundle_1", Each<ShopItemData>()},
        {PREMIUM_CHECK_IN_BUNDLE_2, "premium_check_in_bundle_2", Each<ShopItemData>()},
        {PREMIUM_CHECK_IN_1, "premium_check_in_1", Items<GiftItemLocalData>()},
        {PREMIUM_CHECK_IN_2, "premium_check_in_2", Items<GiftItemLocalData>()},
        {PREMIUM_CHECK_IN_FREE_1, "premium_check_in_free_1", Items<DailyGiftLocalData>()},
        {PREMIUM_CHECK_IN_FREE_2, "premium_check_in_free_2", Items<DailyGiftLocalData>()},
        // new Halloween
        {NEW_HALLOWEEN_MAP_DATA, "new_halloween_map_data", Each<GroupIdMapData>()},
        {NEW_HALLOWEEN_MAP_GIFT_DATA, "new_halloween_gift_map_data", Items<GiftDropOnMapEventData>(rewarded)},
        {NEW_HALLOWEEN_SHOP_EXCHANGE, "new_halloween_shop_exchange",
         ReadThen<GroupItemData<ShopExchangeItemData>>(ReadExchangeFloors)},
        {NEW_HALLOWEEN_BUNDLE, "new_halloween_bundle", Items<SaleBundleItemData>()},
        // Vudezed
        {VUDEZED_GROUP_MAP_ID_DATA, "vudezedGroupMapId", Each<GroupIdMapData>()},
        {VUDEZED_MAP_GIFT_DATA, "vudezedGiftDropOnMap", Items<GiftDropOnMapEventData>(rewarded)},
        {VUDEZED_SHOP_EXCHANGE, "vudezedShopExchange",
         ReadThen<GroupItemData<ShopExchangeItemData>>(ReadExchangeFloors)},
        {VUDEZED_BUNDLE, "vudezedBundle", Items<SaleBundleItemData>()},
        {VUDEZED_BLESSING_BUFF, "vudezedBlessingBuff", Each<StatItemLocalData>()},
        {VUDEZED_BATTLE_PASS_LEVEL_CONFIG, "vudezedBattlePassLevelConfig", Values<int>("level")},
        {VUDEZED_BATTLE_PASS_FREE_REWARD, "vudezedBattlePassFreeReward", Items<GiftItemLocalData>(full)},
        {VUDEZED_BATTLE_PASS_PREMIUM_REWARD, "vudezedBattlePassPremiumReward", Items<GiftItemLocalData>(full)},
        {VUDEZED_BATTLE_PASS_BUNDLE, "vudezedBattlePassBundle", Items<SaleBundleItemData>()},
        // Zozaduv blessing
        {ZOZADUV_BLESSING, "_zozaduvBlessingBundle", Items<ZozaduvBlessingBundleItem>()},
        // vove rozoraze
        {VOVE_ROZORAZE_DAILY_CHECK_IN, "_voveRozorazeDailyCheckIn", Items<GiftItemLocalData>()},
        {VOVE_ROZORAZE_DAILY_QUEST, "_voveRozorazeQuest", Items<QuestItemData>()},
        {VOVE_ROZORAZE_EXCHANGE_SHOP, "_voveRozorazeExchageShop", Items<ShopExchangeItemData>()},
        {VOVE_ROZORAZE_BUNDLE, "_voveRozorazeBundle", Items<SaleBundleItemData>()},
    };
    LoadTables(tables, "EventDataLoader", entries);
    ConfigQuest& quests = tables.configQuest;
    for (const auto& [number, type] :
         {std::pair{&quests.MaxNumberRefundQuest, EVENT_REFUND_QUEST},
          {&quests.MaxNumberRefundCountQuest, EVENT_REFUND_COUNT_QUEST},
          {&quests.MaxNumberBattleOrderDailyQuest, BATTLE_ORDER_DAILY_QUEST},
          {&quests.MaxNumberBattleOrderAdvanceQuest, BATTLE_ORDER_ADVANCE_QUEST},
          {&quests.MaxNumberEnhanceSupportDailyQuest, EVENT_ENHANCE_SUPPORT_DAILY_QUEST},
          {&quests.MaxNumberEnhanceSupportAdvanceQuest, EVENT_ENHANCE_SUPPORT_ADVANCE_QUEST},
          {&quests.MaxNumberVoveRozorazeQuest, VOVE_ROZORAZE_DAILY_QUEST}})
        *number = tables.GetNumberFromMap(type);
    LoadLists<FlashSale2023BundeItem>(tables, FLASH_SALE_2023_BUNDLE, "EventDataLoader/_flashSale2023BundleCsvs");
    LoadLists<SelectItemLocalData>(tables, FLASH_SALE_2023_SELECT_GIFT, "EventDataLoader/_flashSale2023SelectGiftCsvs");
}
