#include "social_data.h"

#include "base_user.h"

REGISTER_SECTION(SocialData, .cloud = "so", .load = 20)
