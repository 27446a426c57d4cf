#pragma once
#include "section.h"

// What outlives the live events, and whether the player has answered the question for a rating.
class EventData : public Section {
public:
    struct Dust {  // makes it likelier that a rune grows
        int silver = 0, gold = 0;
        void DescribeSaved(SavedFields& saved) { saved("13", silver), saved("14", gold); }
    } dust;

    EventData() : Section("game_event_data") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("2", ratings), saved("3", nextRating), saved("128", dust), saved("132", disableShowRating);
    }
    void InitData() override { dust = {}, ratings = 0, nextRating = 0, disableShowRating = 0; }

    bool DisableShowRating() const { return disableShowRating > 0; }
    void SetDisableShowRating();

    // The question below popups is another one, with answers of its own.
    bool CanAskForRating() const;
    void PutOffRating();
    void CountRating() { ++ratings, SaveSoon(); }

private:
    int ratings = 0, disableShowRating = 0;
    int64_t nextRating = 0;  // not before, in seconds of GameClock
};
