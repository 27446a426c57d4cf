#pragma once
#include "i_data.h"

// What live events keep of the player, and whether he has answered the question for a rating.
class EventData : public IData {
public:
    EventData() : IData("game_event_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("132", disableShowRating); }
    void InitData() override { disableShowRating = 0; }

    bool DisableShowRating() const { return disableShowRating > 0; }
    void SetDisableShowRating();

private:
    int disableShowRating = 0;
};
