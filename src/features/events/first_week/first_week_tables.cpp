#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/quest_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static Draft<SaleBundleItemData> ReadFirstWeek(const Table& table) {
    return ReadItems<SaleBundleItemData>(table, [](int id) -> std::shared_ptr<SaleBundleItemData> {
        constexpr int winning = 4;
        return id == winning ? std::make_shared<SaleBundleWinningItemData>() : std::make_shared<SaleBundleItemData>();
    });
}

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {EVENT_SEVEN_DAY_OFFLINE_SIGN_IN_GIFT, "sevenDaySignInQuestText",
         Items<GiftItemLocalData>(WithoutEmpty(&GiftItemLocalData::itemsData))},
        {EVENT_SEVEN_DAY_OFFLINE_SIGN_IN_BONUS_GIFT, "sevenDayBonusSignInQuestText",
         Items<GiftItemLocalData>(WithoutEmpty(&GiftItemLocalData::itemsData))},
        {EVENT_SEVEN_DAY_OFFLINE_SALE_BUNDLE, "sevenDayMysticBagText", Items<SaleBundleItemData>()},
        {SEVEN_DAY_QUEST, "sevenDayQuestText", Items<SevenDayQuestItemData>()},
        {EVENT_SEVEN_DAY_MINI_GIFT, "eventDayMinigiftText",
         Items<SaleBundleItemData>(WithoutEmpty(&SaleBundleItemData::itemList), Typed(ItemType::SaleBundle))},
        {EVENT_SEVEN_DAY_BUNDLE, "eventDayBundleText",
         ReadThen<SaleBundleItemData>(ReadFirstWeek, WithoutEmpty(&SaleBundleItemData::itemList),
                                      Typed(ItemType::SaleBundle))},
    };
});
