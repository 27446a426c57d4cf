#include "halloween_data.h"

#include "design/design_table.h"
#include "features/quests/kept_gifts.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_SECTION(HalloweenData, .cloud = "hw", .load = 260)

static const DesignTable<GiftItemLocalData> halloweenGifts("EventDataLoader/halloween_sign_in");

void HalloweenData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    days.DescribeSaved(saved);
}

void HalloweenData::InitData() {
    LiveEventData::InitData();
    days = {};
}

Rows<GiftItemLocalData> HalloweenData::Gifts() { return halloweenGifts.All(); }

// A newcomer has never seen them: the way to all events comes with the fourth victory.
void HalloweenData::End() {
    if (Profile<Progress>().CheckUnlockMap(3)) Profile<KeptGifts>().Keep(days.TakeRest(Gifts()));
}

void HalloweenData::CountDay() {
    if (IsOpen() && days.CountDay()) SaveSoon();
}
