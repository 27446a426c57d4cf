#pragma once
#include "features/events/live_event_data.h"
#include "player/profile.h"
#include "player/shop/purchase_counts.h"
#include "player/shop/purchase_table.h"

// A sale that comes and goes by the server's list: how much of it the player has bought, and whether he wants
// to hear of it.
class SaleData : public LiveEventData {
public:
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    bool CanBuy(const ShopItemData& row) const { return IsOpen() && m_bought.CanPurchase(row); }
    int Bought(const ShopItemData& row) const { return m_bought.NumberPurchased(row.id); }
    void Count(const ShopItemData& row);

    bool IsSilentToday() const { return m_silentOn == Today(); }
    void SetSilentToday(bool isSilent);

protected:
    using LiveEventData::LiveEventData;

private:
    static int64_t Today();
    PurchaseCounts m_bought;
    int64_t m_silentOn = 0;  // a day
};

// How the packs of a sale are bought: as often as their rows say, while it is open.
template<class Sale>
PurchaseTable::Kind SalePacks(const char* source) {
    return {.source = source,
            .canBuy = [](const ShopItemData& row) { return Profile<Sale>().CanBuy(row); },
            .bought = [](const ShopItemData& row) { Profile<Sale>().Count(row); }};
}
