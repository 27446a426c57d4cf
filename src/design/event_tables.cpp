#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/random_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "loaders.h"
#include "table_list.h"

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

// What gifts of all features draw from, and the sales of cards. Whatever only one event reads it names itself: see
// FeatureTables.
void LoadEvents(DesignTables& tables) {
    using enum LocalDataType;
    const std::vector<TableEntry> entries = {
        {GIFT_RANDOM, "gifts_random", Items<RandomItemLocalData>()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_0, "runePackRandom0", RandomRoot()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_1, "runePackRandom1", RandomRoot()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_RANDOM_RUNE_2, "runePackRandom2", RandomRoot()},
        {EVENT_NEW_YEAR_EXCHANGE_REWARD_WHEEL_TICKET, "wheelTicketRandom3", RandomRoot()},
        {EVENT_NEW_YEAR_RATE_PIECE_HERO_STORY, "rateDropPieceHeroStoryData", RandomRoot()},
        {EVENT_NEW_YEAR_RATE_PIECE_HERO_IAP, "rateSpinPieceHeroIAPData", RandomRoot()},
        {EVENT_NEW_YEAR_RATE_RUNE_IAP, "rateSpinRuneIAPData", RandomRoot()},
        {NEW_YEAR_WHEEL_GIFT_SELECTED, "wheelGiftSelectedData", Items<SaleBundleItemData>()},
        {EVENT_SEVEN_DAY_RATE_RUNE, "sevenDayRateSpinRuneText", RandomRoot()},
    };
    LoadTables(tables, "EventDataLoader", entries);
    ConfigQuest& quests = tables.configQuest;
    for (const auto& [number, type] :
         {std::pair{&quests.maxNumberRefundQuest, EVENT_REFUND_QUEST},
          {&quests.maxNumberRefundCountQuest, EVENT_REFUND_COUNT_QUEST},
          {&quests.maxNumberBattleOrderDailyQuest, BATTLE_ORDER_DAILY_QUEST},
          {&quests.maxNumberBattleOrderAdvanceQuest, BATTLE_ORDER_ADVANCE_QUEST},
          {&quests.maxNumberEnhanceSupportDailyQuest, EVENT_ENHANCE_SUPPORT_DAILY_QUEST},
          {&quests.maxNumberEnhanceSupportAdvanceQuest, EVENT_ENHANCE_SUPPORT_ADVANCE_QUEST},
          {&quests.maxNumberStarGuardiansQuest, STAR_GUARDIANS_DAILY_QUEST}})
        if (tables.HasLocalData(type)) *number = tables.RowCount(type);
    LoadLists<FlashSale2023BundleItem>(tables, FLASH_SALE_2023_BUNDLE, "EventDataLoader/_flashSale2023BundleCsvs");
    LoadLists<SelectItemLocalData>(tables, FLASH_SALE_2023_SELECT_GIFT, "EventDataLoader/_flashSale2023SelectGiftCsvs");
}
