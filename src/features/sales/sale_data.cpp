#include "sale_data.h"

#include "base/game_clock.h"

void SaleData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_bought), saved("11", m_silentOn);
}

void SaleData::InitData() {
    LiveEventData::InitData();
    m_bought.Clear();
    m_silentOn = 0;
}

void SaleData::Count(const ShopItemData& row) {
    m_bought.AddPurchased(row);
    SaveSoon();
}

int64_t SaleData::Today() { return GameClock::Instance().NowInDays(); }

void SaleData::SetSilentToday(bool isSilent) {
    if (isSilent == IsSilentToday()) return;
    m_silentOn = isSilent ? Today() : 0;
    SaveSoon();
}
