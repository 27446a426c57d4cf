#include "hearts_day_data.h"

#include "design/base_data.h"
#include "features/events/event_packs.h"
#include "player/base_user.h"

REGISTER_SECTION(HeartsDayData, .cloud = "hd", .load = 263)

void HeartsDayData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", hearts), saved("03", m_swapped), saved("04", packs), days.DescribeSaved(saved);
}

void HeartsDayData::InitData() {
    LiveEventData::InitData();
    hearts = 0, days = {}, m_swapped.clear(), packs.InitData();
}

void HeartsDayData::CountDay() {
    if (IsOpen() && days.CountDay()) SaveSoon();
}

Rows<GiftItemLocalData> HeartsDayData::Gifts() {
    return BaseData::Instance().GetAllLocalData<GiftItemLocalData>(LocalDataType::VALENTINES_DAILY_LOGIN);
}

int HeartsDayData::CountWaiting() const {
    if (!IsOpen()) return 0;
    return int(std::ranges::count_if(Gifts(), [this](const auto& gift) { return days.CanTake(gift->id); }));
}

Rows<SaleBundleItemData> HeartsDayData::Packs() {
    return PacksOf({LocalDataType::VALENTINES_DARK_LOVE_BUNDLE, LocalDataType::VALENTINES_DEMON_ANGEL_BUNDLE});
}

std::vector<ExchangeOffer> HeartsDayData::Offers() const {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : BaseData::Instance().GetAllLocalData<SaleBundleItemData>(LocalDataType::VALENTINES_SHOP)) {
        const auto swapped = m_swapped.find(row->id);
        offers.push_back({row->id,
                          {row->GetSpentItem().Clone()},
                          row->GetGifts(),
                          swapped == m_swapped.end() ? 0 : swapped->second,
                          row->limitTotalNumber});
    }
    return offers;
}

void HeartsDayData::CountSwap(int offer) {
    ++m_swapped[offer];
    SaveSoon();
}
