#pragma once
#include "features/events/tower_event_data.h"

class CandyNightData : public TowerEventData {
public:
    static const Kind KIND;
    CandyNightData() : TowerEventData("event_candy_night", KIND) {}
    void DescribeSaved(SavedFields& saved) override;
};
