#pragma once
#include "design/gift_item_data.h"
#include "features/events/live_event_data.h"

// Each day on which the player comes opens one more gift. A day that he skips costs him nothing but the day.
class HalloweenData : public LiveEventData {
public:
    HalloweenData() : LiveEventData("event_halloween", EventType::HALLOWEEN_SHOP) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    static Rows<GiftItemLocalData> Gifts();
    void CountDay();
    int64_t SecondsToNextDay() const;
    bool IsTaken(int gift) const;
    bool CanTake(int gift) const;
    void Take(int gift);  // the caller gives it to the player
    int CountWaiting() const;

private:
    int days = 0;
    int64_t countedUntil = 0;
    std::vector<int> taken;
};
