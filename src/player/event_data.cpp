#include "event_data.h"

#include "base/time_manager.h"
#include "base_user.h"

void EventData::SetDisableShowRating() {
    disableShowRating = 1;
    SaveData();
}

bool EventData::CanAskForRating() const { return ratings < 1 && TimeManager::Instance().NowInSeconds() >= nextRating; }
void EventData::PutOffRating() {
    nextRating = TimeManager::Instance().NowInSeconds() + TimeManager::DAY_SECONDS;
    AddStackSaveData();
}

REGISTER_SECTION(EventData, .cloud = "2", .load = 145)
