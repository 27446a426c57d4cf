#pragma once
#include "base/consumed_time.h"
#include "base/saved_fields.h"
#include "design/goods/gift_list_data.h"

// A sign-in calendar: each day on which the player opens the game unlocks one gift. A missed day only delays the gifts.
class SignInDays {
public:
    void DescribeSaved(SavedFields& saved) {
        saved("10", m_days), saved("11", m_today.end), saved("12", m_taken), saved("13", m_today.consumed);
    }

    static int DaysWithin(int64_t seconds);  // number of days that begin within `seconds` from now

    bool UpdateDay();  // call on each refresh; returns whether anything has changed
    int64_t SecondsToNext() const;
    bool IsTaken(int gift) const;
    bool CanTake(int gift) const { return gift < m_days && !IsTaken(gift); }
    bool CanReach(int gift, int64_t secondsLeft) const;  // open already, or can open before the event ends
    int CountUnclaimed(const Rows<GiftListData>& gifts) const;
    bool Take(int gift);                                   // marks the gift as taken; false if it cannot be taken
    void StoreUnclaimed(const Rows<GiftListData>& gifts);  // moves open gifts to UnclaimedGifts

private:
    int m_days = 0;
    ConsumedTime m_today;
    std::vector<int> m_taken;
};
