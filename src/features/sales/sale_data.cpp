#include "sale_data.h"

#include "base/game_clock.h"

void SaleData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_bought), saved("11", m_mutedDay);
}

void SaleData::InitData() {
    LiveEventData::InitData();
    m_bought.Clear();
    m_mutedDay = 0;
}

void SaleData::CountPurchase(const ShopItemData& row) {
    m_bought.CountPurchase(row);
    SaveSoon();
}

int64_t SaleData::Today() { return GameClock::Instance().NowInDays(); }

void SaleData::SetMutedToday(bool isMuted) {
    if (isMuted == IsMutedToday()) return;
    m_mutedDay = isMuted ? Today() : 0;
    SaveSoon();
}
