#pragma once
#include "player/shop/purchase_counts.h"
#include "player/shop/shop_data.h"

// An offer for new players. It opens after one of the first maps, for an hour, and never again.
class StarterPack : public ShopRecord {
public:
    bool wasShown = false;  // whether the offer has opened by itself since the game was started

    StarterPack() : ShopRecord("019") {}
    void DescribeSaved(SavedFields& saved) override;

    // The server chooses one of two variants. The second one opens later, and stays open after a purchase.
    static bool IsSecondVariant();
    void DetermineEligibility();  // decides, once for each save, whether the player is new
    bool CanOpen() const;
    void StartTimer();  // starts the hour, once; later calls only correct an end that was set under a wrong date
    bool HasEnded() const { return m_end > 0 && SecondsLeft() < 1; }
    int64_t SecondsLeft() const;
    bool HasPurchased() const { return m_hasPurchased; }
    void CountPurchase(const ShopItemData& row) {
        m_bought.CountPurchase(row);
        m_hasPurchased = true;
    }
    bool CanBuy(const ShopItemData& row) const { return m_bought.CanPurchase(row); }

private:
    bool m_isEligible = false, m_hasPurchased = false, m_isEligibilityKnown = false;
    int64_t m_end = 0;
    PurchaseCounts m_bought;
};
