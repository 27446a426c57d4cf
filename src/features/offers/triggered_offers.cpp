#include "triggered_offers.h"

#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "screens/screen_refresh.h"

REGISTER_SECTION(TriggeredOffers, .cloud = "10", .load = 250)

static const HubHooks::PeriodicRefresh expiry(80, [] {
    TriggeredOffers& data = Profile<TriggeredOffers>();
    data.oneTimeOffers.CloseEnded();
    data.conditionalOffers.CorrectEndTimes();
    data.conditionalOffers.mineRush.OpenFirst();
    data.SaveSoon();
    for (const int64_t left : {data.oneTimeOffers.SecondsLeft(), data.conditionalOffers.SecondsLeft(),
                               data.conditionalOffers.mineRush.SecondsLeft()})
        ScreenRefresh::RefreshIn(double(left));  // hides the offers' buttons, even if their clocks are hidden
});
