#include "halloween_data.h"

#include "design/design_table.h"
#include "player/profile.h"

REGISTER_SECTION(HalloweenData, .cloud = "hw", .load = 260)

static const DesignTable<GiftListData> halloweenGifts("EventDataLoader/halloween_sign_in");

void HalloweenData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    days.DescribeSaved(saved);
}

Rows<GiftListData> HalloweenData::Gifts() { return halloweenGifts.All(); }

// The events unlock with the fourth victory, on map 3 (from 0).
void HalloweenData::SettleRun() { days.StoreUnclaimed(Gifts(), 3); }

void HalloweenData::Refresh() {
    UpdateRun();
    if (IsOpen() && days.UpdateDay()) SaveSoon();
}
