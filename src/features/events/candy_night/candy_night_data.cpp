#include "candy_night_data.h"

#include "features/events/tower_event.h"

REGISTER_SECTION(CandyNightData, .cloud = "cn", .load = 261)

static const TowerEvent<CandyNightData> candyNight;

void CandyNightData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved.WriteOnly("HalloweenCandy", balance);
}
