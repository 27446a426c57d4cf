#pragma once
#include "deed_offers.h"
#include "one_time_offers.h"
#include "player/section.h"

// Offers that open when the player has done something, and last for an hour at most.
class TriggeredOffers : public Section {
public:
    OneTimeOffers maps;
    DeedOffers deeds;
    TriggeredOffers() : Section("trigger_event_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("00", maps), saved("01", deeds); }
};
