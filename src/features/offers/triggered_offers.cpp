#include "triggered_offers.h"

#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "screens/screen_refresh.h"

REGISTER_SECTION(TriggeredOffers, .cloud = "10", .load = 250)

static const HubHooks::Day closing(80, [] {
    TriggeredOffers& data = Profile<TriggeredOffers>();
    data.maps.CloseEnded();
    data.deeds.CorrectEnds();
    data.deeds.mine.OpenFirst();
    data.SaveSoon();
    for (const int64_t left : {data.maps.SecondsLeft(), data.deeds.SecondsLeft(), data.deeds.mine.SecondsLeft()})
        ScreenRefresh::AskIn(double(left));  // their own clocks may be folded away
});
