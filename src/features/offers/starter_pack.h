#pragma once
#include "player/shop/purchase_counts.h"
#include "player/shop/shop_data.h"

// An offer for somebody who has just begun: it stands for an hour after one of his first maps, and never comes back.
class StarterPack : public ShopRecord {
public:
    bool wasShown = false;  // in this run

    StarterPack() : ShopRecord("019") {}
    void DescribeSaved(SavedFields& saved) override;

    // There are two forms of the pack. The other one comes later, and goes on after something has been bought.
    static bool IsSecondVariant();
    void DetermineEligibility();  // has he just begun? Asked once in a player's life
    bool CanOpen() const;
    void StartTimer();  // begins the hour
    bool HasEnded() const { return m_end > 0 && SecondsLeft() < 1; }
    int64_t SecondsLeft() const;
    bool HasPurchased() const { return m_hasPurchased; }
    void CountPurchase(const ShopItemData& row) { m_bought.CountPurchase(row), m_hasPurchased = true; }
    bool CanBuy(const ShopItemData& row) const { return m_bought.CanPurchase(row); }

private:
    bool m_isEligible = false, m_hasPurchased = false, m_isEligibilityKnown = false;
    int64_t m_end = 0;
    PurchaseCounts m_bought;
};
