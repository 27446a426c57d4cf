#pragma once
#include "section.h"

// The player's dust for enhancing runes, and the answers to requests for a rating.
class DustAndRatings : public Section {
public:
    struct Dust {  // raises the chance that enhancing a rune succeeds
        int silver = 0, gold = 0;
        void DescribeSaved(SavedFields& saved) { saved("13", silver), saved("14", gold); }
    } dust;

    DustAndRatings() : Section("game_event_data") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("2", m_ratings), saved("3", m_nextRating), saved("128", dust), saved("132", m_ratingDisabled);
    }
    void InitData() override { *this = DustAndRatings(); }

    // There are two requests for a rating. An answer to one of them does not end the other.
    // RateGameScene, a popup after the first victory on some maps:
    bool IsRatingDisabled() const { return m_ratingDisabled > 0; }
    void DisableRating();
    // RatingPanelUI, a panel in other popups:
    bool CanAskForRating() const;
    void PostponeRating();
    void CountRating();

private:
    int m_ratings = 0, m_ratingDisabled = 0;
    int64_t m_nextRating = 0;  // earliest time of the next request, in seconds of GameClock
};
