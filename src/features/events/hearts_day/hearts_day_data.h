#pragma once
#include "design/goods/gift_list_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "features/events/sign_in_days.h"

// The daily gifts contain hearts, which can be exchanged for other gifts.
class HeartsDayData : public LiveEventData {
public:
    static constexpr EventType TYPE{43};
    int hearts = 0;
    SignInDays days;
    LimitedPurchases packs;

    HeartsDayData() : LiveEventData("event_hearts_day", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = HeartsDayData(); }
    void Refresh();  // begins a new run or day if due

    static Rows<GiftListData> Gifts();  // a row for each day
    int CountUnclaimed() const { return IsOpen() ? days.CountUnclaimed(Gifts()) : 0; }
    static Rows<SaleBundleItemData> Packs();
    std::vector<ExchangeOffer> Offers() const;
    void AddExchange(int offer);

protected:
    void SettleRun() override;

private:
    std::map<int, int> m_exchanged;  // number of exchanges, by offer
};
