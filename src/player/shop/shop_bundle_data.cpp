#include "shop_bundle_data.h"

#include "base/game_clock.h"
#include "design/base_data.h"

static std::shared_ptr<const ShopItemData> FreeBundle(LocalDataType table) {
    return BaseData::Instance().GetLocalData<ShopItemData>(table, 0);
}

bool ShopDailyBundleData::CanReceiveFreeBundle() const {
    const auto row = FreeBundle(LocalDataType::SHOP_DAILY_BUNDLE);
    return row && CanPurchaseBundle(*row);
}

bool ShopWeeklyBundleData::CanReceiveFreeBundle() const {
    const auto row = FreeBundle(LocalDataType::SHOP_WEEKLY_BUNDLE);
    return row && CanPurchaseBundle(*row);
}

int64_t ShopWeeklyBundleData::GetTimeRemainReset() const {
    return m_week.SecondsLeft(GameClock::Instance().NowInSeconds());
}

void ShopWeeklyBundleData::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (!time.IsSyncedTimeWithServer()) return;
    const auto step = m_week.GoTo(time.NowInSeconds(), time.GetEndTimeOfWeekSeconds(), 7 * GameClock::DAY_SECONDS);
    if (step == LivedTime::BEGINS) m_bundleData.Clear();
}
