#include "notification_config.h"

#include "player/profile.h"

void NotificationConfig::InsertData(Record* stored) {
    Section::InsertData(stored);
    if (stored) SaveSoon();
}

REGISTER_SECTION(NotificationConfig, .cloud = "09", .load = 210)
