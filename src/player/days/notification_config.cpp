#include "notification_config.h"

#include "player/profile.h"

void NotificationConfig::ApplyStored(Record* stored) {
    Section::ApplyStored(stored);
    if (stored) SaveSoon();
}

REGISTER_SECTION(NotificationConfig, .cloud = "09", .load = 210)
