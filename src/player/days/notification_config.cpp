#include "notification_config.h"

#include "player/base_user.h"

void NotificationConfig::InsertData(IChildrenData* stored) {
    IData::InsertData(stored);
    if (stored) AddStackSaveData();
}

REGISTER_SECTION(NotificationConfig, .cloud = "09", .load = 210)
