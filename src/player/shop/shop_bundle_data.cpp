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
    return _timeResetBundle - TimeManager::Instance().NowInSeconds();
}

void ShopWeeklyBundleData::RefreshData() {
    const TimeManager& time = TimeManager::Instance();
    const int64_t endOfWeek = time.GetEndTimeOfWeekSeconds();
    if (GetTimeRemainReset() < 1) _bundleData.Clear();
    // A device whose clock is set back must not begin the same week again; the server's clock is right.
    _timeResetBundle = time.IsSyncedTimeWithServer() ? endOfWeek : std::max(_timeResetBundle, endOfWeek);
}
