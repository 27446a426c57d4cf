#pragma once
#include "design/config_statics.h"
#include "player/record.h"

// A gift a day along a row, which begins again after its last one. Days without a visit do not count.
class CheckIn : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("d", m_next), saved("r", m_isTaken); }
    void InitData() override { m_next = 0, m_isTaken = false; }
    void RefreshNewDay() {
        m_isTaken = false;
        if (m_next >= ConfigStatics::DAILY_GIFT_DAYS) m_next = 0;
    }
    int NextDay() const { return m_next; }           // from 0
    bool IsTakenToday() const { return m_isTaken; }  // today's
    void Take() { m_isTaken = true, ++m_next; }

private:
    int m_next = 0;
    bool m_isTaken = false;
};
