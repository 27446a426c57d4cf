#pragma once
#include "base/lived_time.h"
#include "base/saved_fields.h"
#include "design/goods/gift_item_data.h"

// Each day on which the player comes opens one more gift of a row. A day that he skips costs him nothing but the day.
class SignInDays {
public:
    void DescribeSaved(SavedFields& saved) {
        saved("10", m_days), saved("11", m_today.end), saved("12", m_taken), saved("13", m_today.lived);
    }

    static int DaysWithin(int64_t seconds);  // that begin in them: not today

    bool CountDay();  // on every visit; false: nothing has changed
    int64_t SecondsToNext() const;
    bool IsTaken(int gift) const;
    bool CanTake(int gift) const { return gift < m_days && !IsTaken(gift); }
    bool CanReach(int gift, int64_t secondsLeft) const;  // before the event ends, or he has it
    int CountReady(const Rows<GiftItemLocalData>& gifts) const;
    bool Take(int gift);  // false: it is not his, or no more
    // For later. Who has not won this map has never seen them.
    void KeepRest(const Rows<GiftItemLocalData>& gifts, int map);

private:
    int m_days = 0;
    LivedTime m_today;
    std::vector<int> m_taken;
};
