#include "compensation.h"

#include "base_user.h"

void Compensation::InsertData(Record* stored) {
    Section::InsertData(stored);
    if (stored) SaveSoon();
}

REGISTER_SECTION(Compensation, .cloud = "08", .load = 200)
