#pragma once
#include "features/events/live_event_data.h"
#include "player/profile.h"
#include "player/shop/purchase_counts.h"
#include "player/shop/purchase_handler.h"

// A sale that comes and goes by the server's list: how much of it the player has bought, and whether he wants
// to hear of it.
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
    int64_t m_mutedDay = 0;  // a day
};

// How the packs of a sale are bought: as often as their rows say, while it is open.
template<class Sale>
PurchaseHandler::Rules SalePacks(const char* source) {
    return {.source = source,
            .canBuy = [](const ShopItemData& row) { return Profile<Sale>().CanBuy(row); },
            .onBought = [](const ShopItemData& row) { Profile<Sale>().CountPurchase(row); }};
}
