#pragma once
#include "conditional_offers.h"
#include "one_time_offers.h"
#include "player/section.h"

// Offers that certain events in the game open, for an hour at most.
class TriggeredOffers : public Section {
public:
    OneTimeOffers oneTimeOffers;
    ConditionalOffers conditionalOffers;
    TriggeredOffers() : Section("trigger_event_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("00", oneTimeOffers), saved("01", conditionalOffers); }
};
