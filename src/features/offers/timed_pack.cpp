#include "timed_pack.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/lived_time.h"
#include "design/base_data.h"
#include "design/goods/shop_item_data.h"
#include "player/progress.h"

int64_t TimedPack::Length() const {
    const auto row = BaseData::Instance().GetLocalData<ShopItemData>(LocalDataType::ShopSaleBundle, m_row);
    return row ? BuildSettings::Instance().timeOfDaySeconds * row->timeResetNextBuy : 0;
}

void TimedPack::RefreshData() {
    const GameClock& time = GameClock::Instance();
    if (time.IsSyncedTimeWithServer() && LivedTime::BringBack(m_end, time.NowInSeconds(), Length())) SaveSoon();
}

void TimedPack::Begin() {
    const GameClock& time = GameClock::Instance();
    if (m_end != 0 || !time.IsSyncedTimeWithServer() || !Profile<Progress>().CheckUnlockMap(m_map - 1)) return;
    m_end = time.NowInSeconds() + Length();
    SaveSoon();
}

int64_t TimedPack::SecondsLeft() const {
    const GameClock& time = GameClock::Instance();
    return time.IsSyncedTimeWithServer() ? std::max<int64_t>(m_end - time.NowInSeconds(), 0) : 0;
}
