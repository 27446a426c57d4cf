#include "event_data.h"

#include "base_user.h"

void EventData::SetDisableShowRating() {
    disableShowRating = 1;
    SaveData();
}

REGISTER_SECTION(EventData, .cloud = "2", .load = 145)
