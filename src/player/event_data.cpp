#include "event_data.h"

#include "base/lived_time.h"
#include "base/time_manager.h"
#include "base_user.h"

void EventData::SetDisableShowRating() {
    disableShowRating = 1;
    SaveData();
}

bool EventData::CanAskForRating() const {
    const int64_t now = TimeManager::Instance().NowInSeconds();
    return ratings < 1 && LivedTime::PauseLeft(nextRating, now, TimeManager::DAY_SECONDS) == 0;
}
void EventData::PutOffRating() {
    nextRating = TimeManager::Instance().NowInSeconds() + TimeManager::DAY_SECONDS;
    AddStackSaveData();
}

REGISTER_SECTION(EventData, .cloud = "2", .load = 145)
