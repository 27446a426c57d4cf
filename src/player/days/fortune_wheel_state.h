#pragma once
#include "player/record.h"

#include <vector>

// The saved state of the fortune wheel: prizes won today, spins that count towards further gifts, goods bought with
// clovers, and the booster, which doubles the gems won in battles for a limited time.
class FortuneWheelState : public Record {
public:
    int clovers = 0, spins = 0;  // spins: on all days
    int lastSegment = 0;         // where the wheel stands
    int targetSegment = -1;      // where the wheel will stop; the player gets the prize even after a restart
    // isSuperSpinWaiting: the player has won a spin of the large wheel and not used it yet.
    bool isFreeSpinUsed = false, isSuperSpinWaiting = false;
    std::vector<int> wonToday;                 // segments of the daily wheel
    std::vector<int> giftsTaken, goodsBought;  // row numbers; a list is cleared when it is complete
    int boosterGems = 0;                       // extra gems won with the booster so far

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = FortuneWheelState(); }
    void RefreshNewDay();

    int64_t SpinsBeforeRound() const;                         // spins needed for all earlier rounds of gifts
    void StartNextRounds(size_t giftRows, size_t goodsRows);  // clears complete lists; the arguments are table sizes

    bool IsBoosterActive() const { return BoosterSecondsLeft() > 0; }
    int64_t BoosterSecondsLeft() const;
    void AddBooster();
    bool ClearEndedBooster();  // returns whether a booster had ended
    bool CorrectBoosterEnd();  // repairs an end that a wrong device clock caused; returns whether it changed

private:
    int m_rounds = 0;
    int64_t m_boosterEnd = 0;  // 0: no booster
};
