#pragma once
#include "player/record.h"

#include <vector>

// The wheel of luck between two spins: what has been won today, what many spins and clovers have brought already, and
// the booster, which doubles the gems of battles while it lasts.
class FortuneWheelState : public Record {
public:
    int clovers = 0, spins = 0;  // spins: all that were ever made
    int lastField = 0;           // where the wheel stands
    int targetField = -1;        // where it will stop: the gift there is the player's, also after a restart
    bool isFreeSpinUsed = false, isSuperSpinWaiting = false;
    std::vector<int> wonToday;                 // fields of the daily wheel
    std::vector<int> giftsTaken, goodsBought;  // rows; when all of them are, the list begins anew
    int boosterGems = 0;                       // that it has brought so far

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = FortuneWheelState(); }
    void RefreshNewDay() { isFreeSpinUsed = false, lastField = 0, wonToday.clear(); }

    int64_t SpinsBeforeRound() const;  // each round of the gifts for many spins needs as many more
    void StartNextRounds(size_t gifts, size_t wares);

    bool IsBoosterActive() const { return BoosterSecondsLeft() > 0; }
    int64_t BoosterSecondsLeft() const;
    void AddBooster();
    bool ClearEndedBooster();  // whether there was one
    bool CorrectBoosterEnd();  // from a wrong date

private:
    int m_rounds = 0;
    int64_t m_boosterEnd = 0;  // 0: off
};
