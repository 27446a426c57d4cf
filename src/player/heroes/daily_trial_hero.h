#pragma once
#include "player/record.h"

// Which hero the player can try today. After each reward, at most one a day, it is the next hero's turn.
class DailyTrialHero : public Record {
public:
    int day = 0, received = 0;
    void DescribeSaved(SavedFields& saved) override { saved("0", day), saved("1", received); }
    void InitData() override { day = received = 0; }
    bool CanReceive() const { return received == 0; }
};
