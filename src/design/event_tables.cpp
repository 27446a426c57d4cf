#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/random_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "loaders.h"
#include "table_list.h"

// What gifts of all features draw from.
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
}
