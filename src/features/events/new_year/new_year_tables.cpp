#include "design/feature_tables.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/random_item_data.h"
#include "design/goods/sale_bundle_item_data.h"

static const FeatureTables tables("EventDataLoader", []() -> std::vector<TableEntry> {
    using enum LocalDataType;
    return {
        {EVENT_NEW_YEAR_EXCHANGE_PIECE_HERO, "exchangePieceHeroData", Items<ExchangePieceHeroGiftData>()},
        {EVENT_NEW_YEAR_RATE_DROP_PIECE_HERO_STORY, "rateDropPieceFromPlayStoryModeData", Items<RandomItemLocalData>()},
        {EVENT_NEW_YEAR_IAP, "shopIAPData", Items<SaleBundleItemData>()},
        {EVENT_NEW_YEAR_SALE_BUNDLE, "newYearSalebundleData", Items<SaleBundleItemData>()},
        {EVENT_NEW_YEAR_SALE_BUNDLE_DAILY_RECEIVE, "newYearDailyReceiveData", Items<SaleBundleItemData>()},
        {NEW_YEAR_WHEEL_SPIN, "wheelSpinData", Items<RandomItemLocalData>()},
        {NEW_YEAR_WHEEL_GIFT_BONUS, "wheelGiftBonusData", Items<SaleBundleItemData>()},
    };
});
