#include "candy_night_data.h"

#include "features/events/event_badge.h"
#include "features/events/tower_event.h"

REGISTER_SECTION(CandyNightData, .cloud = "cn", .load = 261)

static CandyNightData& Candy() { return Profile<CandyNightData>(); }

static const TowerEvent<CandyNightData> candyNight;
static const HubHooks::Badge badge(100, BadgeOf(CandyNightData::KIND.event),
                                   [] { return (Candy().harvest.Waiting() > 0) + Candy().CountFreePacks(); });
void CandyNightData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved.WriteOnly("HalloweenCandy", balance);
}
