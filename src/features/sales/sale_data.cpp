#include "sale_data.h"

#include "base/time_manager.h"

void SaleData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_bought), saved("11", m_silentOn), saved("12", m_invitedOn);
}

void SaleData::InitData() {
    LiveEventData::InitData();
    m_bought.Clear();
    m_silentOn = m_invitedOn = 0;
}

void SaleData::Count(const ShopItemData& row) {
    m_bought.AddPurchased(row);
    AddStackSaveData();
}

int64_t SaleData::Today() { return TimeManager::Instance().NowInDays(); }

void SaleData::SetSilentToday(bool isSilent) {
    if (isSilent == IsSilentToday()) return;
    m_silentOn = isSilent ? Today() : 0;
    AddStackSaveData();
}

bool SaleData::TakeInvitation() {
    if (!IsOpen() || IsSilentToday() || m_invitedOn == Today()) return false;
    m_invitedOn = Today();
    AddStackSaveData();
    return true;
}
