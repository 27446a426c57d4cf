#include "halloween_data.h"

#include "design/base_data.h"
#include "player/base_user.h"

REGISTER_SECTION(HalloweenData, .cloud = "hw", .load = 260)

void HalloweenData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    days.DescribeSaved(saved);
}

void HalloweenData::InitData() {
    LiveEventData::InitData();
    days = {};
}

Rows<GiftItemLocalData> HalloweenData::Gifts() {
    return BaseData::Instance().GetAllLocalData<GiftItemLocalData>(LocalDataType::HALLOWEEN_SIGN_IN);
}

void HalloweenData::CountDay() {
    if (IsOpen() && days.CountDay()) SaveSoon();
}

int HalloweenData::CountWaiting() const {
    if (!IsOpen()) return 0;
    return int(std::ranges::count_if(Gifts(), [this](const auto& gift) { return days.CanTake(gift->id); }));
}
