#include "halloween_data.h"

#include "base/time_manager.h"
#include "design/base_data.h"
#include "player/base_user.h"

REGISTER_SECTION(HalloweenData, .cloud = "hw", .load = 260)

void HalloweenData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", days), saved("11", countedUntil), saved("12", taken);
}

void HalloweenData::InitData() {
    LiveEventData::InitData();
    days = 0, countedUntil = 0, taken.clear();
}

Rows<GiftItemLocalData> HalloweenData::Gifts() {
    return BaseData::Instance().GetAllLocalData<GiftItemLocalData>(LocalDataType::HALLOWEEN_SIGN_IN);
}

void HalloweenData::CountDay() {
    const TimeManager& time = TimeManager::Instance();
    if (!IsOpen() || countedUntil >= time.NowInSeconds()) return;
    ++days;
    countedUntil = time.GetEndTimeOfDaySeconds();
    AddStackSaveData();
}

// The day's last second still belongs to it.
int64_t HalloweenData::SecondsToNextDay() const { return countedUntil + 1 - TimeManager::Instance().NowInSeconds(); }

bool HalloweenData::IsTaken(int gift) const { return std::ranges::find(taken, gift) != taken.end(); }
bool HalloweenData::CanTake(int gift) const { return IsOpen() && gift < days && !IsTaken(gift); }

void HalloweenData::Take(int gift) {
    taken.push_back(gift);
    AddStackSaveData();
}

int HalloweenData::CountWaiting() const {
    return int(std::ranges::count_if(Gifts(), [this](const auto& gift) { return CanTake(gift->Id); }));
}
