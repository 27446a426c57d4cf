#pragma once
#include "purchase_event_data.h"

// An offer for somebody who has just begun: it stands for an hour after one of his first maps, and never comes back.
class StarterPackData : public Record {
public:
    bool isOpenScene = false;  // in this run

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = StarterPackData(); }

    void CheckStarterUser();  // has he just begun? Asked once in a player's life
    bool CheckCanOpen() const;
    void CheckResetTimeOpenEvent();  // begins the hour
    bool IsEndEvent() const { return m_timeEnd > 0 && GetTimeRemain() < 1; }
    int64_t GetTimeRemain() const;
    int64_t TimeEnd() const { return m_timeEnd; }
    bool IsPurchase() const { return m_isPurchase; }
    void PurchaseBundle(const ShopItemData& row) { m_purchaseEventData.AddPurchased(row), m_isPurchase = true; }
    bool CanBuy(const ShopItemData& row) const { return m_purchaseEventData.CanPurchase(row); }

private:
    bool m_isStarterUser = false, m_isPurchase = false, m_isCheckStarterUser = false;
    int64_t m_timeEnd = 0;
    PurchaseEventData m_purchaseEventData;
};
