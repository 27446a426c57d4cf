#include "compensation.h"

#include "profile.h"

void Compensation::InsertData(Record* stored) {
    Section::InsertData(stored);
    if (stored) SaveSoon();
}

REGISTER_SECTION(Compensation, .cloud = "08", .load = 200)
