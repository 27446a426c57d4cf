#pragma once
#include "player/record.h"

// The player's next trial battle with a hero. Each reward, one a day at most, leads on to the following battle.
class DailyTrialHero : public Record {
public:
    int day = 0;       // row of Tables::trialHeroes
    int received = 0;  // rewards received today
    void DescribeSaved(SavedFields& saved) override { saved("0", day), saved("1", received); }
    void InitData() override { day = received = 0; }
    bool CanReceive() const { return received == 0; }
};
