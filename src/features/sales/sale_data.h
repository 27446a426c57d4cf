#pragma once
#include "features/events/live_event_data.h"
#include "player/profile.h"
#include "player/shop/purchase_counts.h"
#include "player/shop/purchase_handler.h"

// The saved state of a sale that the server schedules: what the player has bought, and whether the sale may open by
// itself today.
class SaleData : public LiveEventData {
public:
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    bool CanBuy(const ShopItemData& row) const { return IsOpen() && m_bought.CanPurchase(row); }
    int TimesBought(const ShopItemData& row) const { return m_bought.PurchaseCount(row.id); }
    void CountPurchase(const ShopItemData& row);

    bool IsMutedToday() const { return m_mutedDay == Today(); }
    void SetMutedToday(bool isMuted);

protected:
    using LiveEventData::LiveEventData;

private:
    static int64_t Today();
    PurchaseCounts m_bought;
    int64_t m_mutedDay = 0;  // in days of GameClock
};

// Purchase rules for a sale's packs: they can be bought while the sale is open, as often as their rows allow.
template<class Sale>
PurchaseHandler::Rules SalePacks(const char* source) {
    return {.source = source,
            .canBuy = [](const ShopItemData& row) { return Profile<Sale>().CanBuy(row); },
            .onBought = [](const ShopItemData& row) { Profile<Sale>().CountPurchase(row); }};
}
