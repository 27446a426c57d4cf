#pragma once
#include "player/record.h"

// The player's progress in the trial battles with borrowed heroes. Once a day, a victory gives a reward and leads to
// the next battle.
class DailyTrialHero : public Record {
public:
    int day = 0;       // row of Tables::trialHeroes
    int received = 0;  // rewards received today
    void DescribeSaved(SavedFields& saved) override { saved("0", day), saved("1", received); }
    void InitData() override { day = received = 0; }
    bool CanReceive() const { return received == 0; }
};
