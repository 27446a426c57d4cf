#include "halloween_data.h"

#include "design/design_table.h"
#include "features/events/live_event.h"
#include "player/profile.h"

REGISTER_SECTION(HalloweenData, .cloud = "hw", .load = 260)

static const DesignTable<GiftListData> halloweenGifts("EventDataLoader/halloween_sign_in");

void HalloweenData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    days.DescribeSaved(saved);
}

Rows<GiftListData> HalloweenData::Gifts() { return halloweenGifts.All(); }

void HalloweenData::SettleRun() {
    if (LiveEvent::IsUnlocked(TYPE)) days.StoreUnclaimed(Gifts());
}

void HalloweenData::Refresh() {
    UpdateRun();
    if (IsOpen() && days.UpdateDay()) SaveSoon();
}
