#include "purchase_data.h"

#include "player/profile.h"

REGISTER_SECTION(PurchaseData, .load = 180)
