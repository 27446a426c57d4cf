#include "daily.h"

#include "profile/base_user.h"

REGISTER_SECTION(Daily, .cloud = "da", .load = 30, .refresh = 40)
