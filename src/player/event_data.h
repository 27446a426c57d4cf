#pragma once
#include "i_data.h"

// What outlives the live events, and whether the player has answered the question for a rating.
class EventData : public IData {
public:
    struct Dust {  // makes it likelier that a rune grows
        int silver = 0, gold = 0;
        void DescribeSaved(SavedFields& saved) { saved("13", silver), saved("14", gold); }
    } dust;

    EventData() : IData("game_event_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("128", dust), saved("132", disableShowRating); }
    void InitData() override { dust = {}, disableShowRating = 0; }

    bool DisableShowRating() const { return disableShowRating > 0; }
    void SetDisableShowRating();

private:
    int disableShowRating = 0;
};
