#pragma once
#include "design/config_statics.h"
#include "player/record.h"

// The daily check-in gifts. After the last gift they start again. A missed day costs nothing: the next check-in gives
// the next gift.
class CheckIn : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("d", m_next), saved("r", m_isTaken); }
    void InitData() override { *this = CheckIn(); }
    void RefreshNewDay() {
        m_isTaken = false;
        if (m_next >= ConfigStatics::DAILY_GIFT_DAYS) m_next = 0;
    }
    int NextDay() const { return m_next; }  // index of the next gift, from 0
    bool IsTakenToday() const { return m_isTaken; }
    void Take() {
        m_isTaken = true;
        ++m_next;
    }

private:
    int m_next = 0;
    bool m_isTaken = false;
};
