#pragma once
#include "player/shop/purchase_counts.h"
#include "player/shop/shop_data.h"

// An offer for somebody who has just begun: it stands for an hour after one of his first maps, and never comes back.
class StarterPack : public ShopRecord {
public:
    bool isOpenScene = false;  // in this run

    StarterPack() : ShopRecord("019") {}
    void DescribeSaved(SavedFields& saved) override;

    // There are two forms of the pack. The other one comes later, and goes on after something has been bought.
    static bool IsOtherForm();
    void CheckStarterUser();  // has he just begun? Asked once in a player's life
    bool CheckCanOpen() const;
    void CheckResetTimeOpenEvent();  // begins the hour
    bool IsEndEvent() const { return m_timeEnd > 0 && GetTimeRemain() < 1; }
    int64_t GetTimeRemain() const;
    bool IsPurchase() const { return m_isPurchase; }
    void AddBought(const ShopItemData& row) { m_bought.AddPurchased(row), m_isPurchase = true; }
    bool CanBuy(const ShopItemData& row) const { return m_bought.CanPurchase(row); }

private:
    bool m_isStarterUser = false, m_isPurchase = false, m_isCheckStarterUser = false;
    int64_t m_timeEnd = 0;
    PurchaseCounts m_bought;
};
