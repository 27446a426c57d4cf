#pragma once
#include "player/record.h"

// Which hero may be tried today. The round moves on with each reward, of which there is one a day.
class DailyTrialHero : public Record {
public:
    int day = 0, received = 0;
    void DescribeSaved(SavedFields& saved) override { saved("0", day), saved("1", received); }
    void InitData() override { day = received = 0; }
    bool CanReceive() const { return received == 0; }
};
