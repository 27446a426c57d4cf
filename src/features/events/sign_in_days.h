#pragma once
#include "base/consumed_time.h"
#include "base/saved_fields.h"
#include "design/goods/gift_list_data.h"

// Each day on which the player comes opens one more gift of a row. A day that he skips costs him nothing but the day.
class SignInDays {
public:
    void DescribeSaved(SavedFields& saved) {
        saved("10", m_days), saved("11", m_today.end), saved("12", m_taken), saved("13", m_today.consumed);
    }

    static int DaysWithin(int64_t seconds);  // that begin in them: not today

    bool UpdateDay();  // on every visit; false: nothing has changed
    int64_t SecondsToNext() const;
    bool IsTaken(int gift) const;
    bool CanTake(int gift) const { return gift < m_days && !IsTaken(gift); }
    bool CanReach(int gift, int64_t secondsLeft) const;  // before the event ends, or he has it
    int CountUnclaimed(const Rows<GiftListData>& gifts) const;
    bool Take(int gift);  // false: it is not his, or no more
    // For later. Who has not won this map has never seen them.
    void StoreUnclaimed(const Rows<GiftListData>& gifts, int map);

private:
    int m_days = 0;
    ConsumedTime m_today;
    std::vector<int> m_taken;
};
