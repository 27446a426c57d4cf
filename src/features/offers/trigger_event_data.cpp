#include "trigger_event_data.h"

#include "features/worldmap/hub_hooks.h"
#include "player/base_user.h"

REGISTER_SECTION(TriggerEventData, .load = 250)

static const HubHooks::Day closing(80, [] {
    TriggerEventData& data = Profile<TriggerEventData>();
    data.maps.CloseEnded();
    data.deeds.CloseEnded();
    data.deeds.mine.OpenFirst();
    data.SaveSoon();
});
