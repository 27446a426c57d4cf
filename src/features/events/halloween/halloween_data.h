#pragma once
#include "design/goods/gift_list_data.h"
#include "features/events/live_event_data.h"
#include "features/events/sign_in_days.h"

class HalloweenData : public LiveEventData {
public:
    static constexpr EventType TYPE{29};
    HalloweenData() : LiveEventData("event_halloween", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = HalloweenData(); }

    SignInDays days;
    static Rows<GiftListData> Gifts();
    void Refresh();  // begins a new run or day if due
    int CountUnclaimed() const { return IsOpen() ? days.CountUnclaimed(Gifts()) : 0; }

protected:
    void SettleRun() override;
};
