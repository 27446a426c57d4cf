#include "social_data.h"

#include "profile.h"

REGISTER_SECTION(SocialData, .cloud = "so", .load = 20)
