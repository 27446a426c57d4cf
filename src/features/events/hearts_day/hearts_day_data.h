#pragma once
#include "design/goods/gift_item_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/events/sign_in_days.h"

// The gifts of each day hold hearts, and who gives hearts away gets something back.
class HeartsDayData : public LiveEventData {
public:
    static constexpr EventType TYPE{43};
    int hearts = 0;
    SignInDays days;
    LimitedPurchases packs;

    HeartsDayData() : LiveEventData("event_hearts_day", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void CountDay();

    static Rows<GiftItemLocalData> Gifts();  // a row for each day
    int CountWaiting() const { return IsOpen() ? days.CountReady(Gifts()) : 0; }
    static Rows<SaleBundleItemData> Packs();
    std::vector<ExchangeOffer> Offers() const;
    void CountSwap(int offer);

protected:
    void End() override;

private:
    std::map<int, int> m_swapped;  // times, by offer
};
