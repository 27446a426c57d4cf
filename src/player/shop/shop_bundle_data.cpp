#include "shop_bundle_data.h"

#include "base/time_manager.h"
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
    return m_week.SecondsLeft(TimeManager::Instance().NowInSeconds());
}

void ShopWeeklyBundleData::RefreshData() {
    const TimeManager& time = TimeManager::Instance();
    if (!time.IsSyncedTimeWithServer()) return;
    const auto step = m_week.GoTo(time.NowInSeconds(), time.GetEndTimeOfWeekSeconds(), 7 * TimeManager::DAY_SECONDS);
    if (step == LivedTime::BEGINS) _bundleData.Clear();
}
