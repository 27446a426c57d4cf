#include "candy_night_data.h"

#include "features/events/tower_event.h"
#include "screens/item_icon.h"

REGISTER_SECTION(CandyNightData, .cloud = "cn", .load = 261)

static const ItemIcon candy(ItemType::HALLOWEEN_CANDY, "Icons/items/candy");
static const TowerEvent<CandyNightData> candyNight;

void CandyNightData::DescribeSaved(SavedFields& saved) {
    TowerEventData::DescribeSaved(saved);
    saved.WriteOnly("HalloweenCandy", balance);
}
