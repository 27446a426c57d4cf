#include "compensation.h"

#include "profile.h"

void Compensation::ApplyStored(Record* stored) {
    Section::ApplyStored(stored);
    if (stored) SaveSoon();
}

REGISTER_SECTION(Compensation, .cloud = "08", .load = 200)
