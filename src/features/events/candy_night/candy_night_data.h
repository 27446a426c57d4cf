#pragma once
#include "features/events/tower_event_data.h"

class CandyNightData : public TowerEventData {
public:
    static const Config CONFIG;
    CandyNightData() : TowerEventData("event_candy_night", CONFIG) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = CandyNightData(); }
};
