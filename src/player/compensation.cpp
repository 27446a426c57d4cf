#include "compensation.h"

#include "base_user.h"

void Compensation::InsertData(IChildrenData* stored) {
    IData::InsertData(stored);
    if (stored) AddStackSaveData();
}

REGISTER_SECTION(Compensation, .cloud = "08", .load = 200)
