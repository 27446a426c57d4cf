#include "new_year_parcels.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/row_count_check.h"
#include "features/quests/unclaimed_gifts.h"
#include "new_year_data.h"
#include "player/profile.h"

void NewYearParcels::DescribeSaved(SavedFields& saved) { saved("10", m_parcels); }

static const DesignTable<SaleBundleItemData> parcels("EventDataLoader/newYearSalebundleData");
static const DesignTable<SaleBundleItemData> parcelDailyGifts("EventDataLoader/newYearDailyReceiveData");
static const RowCountCheck giftsOfParcels(parcels, {parcelDailyGifts});
Rows<SaleBundleItemData> NewYearParcels::All() { return parcels.All(); }

Gifts NewYearParcels::DailyGifts(int parcel) {
    const auto row = parcelDailyGifts[parcel];
    return row ? row->GetGifts() : Gifts();
}

int64_t NewYearParcels::SecondsOnSale() {
    const int64_t allDays = NewYearRules::Get().parcelDays * GameClock::GameDaySeconds();
    return std::max<int64_t>(Profile<NewYearData>().SecondsLeft() - allDays, 0);
}

bool NewYearParcels::CanBuy(int parcel) const {
    return Profile<NewYearData>().IsOpen() && !IsBought(parcel) && SecondsOnSale() > 0;
}

bool NewYearParcels::IsBought(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return state != m_parcels.end() && state->second.isBought;
}

void NewYearParcels::Begin(int parcel) { AddDays(parcel, NewYearRules::Get().parcelDays); }

void NewYearParcels::AddDays(int parcel, int days) {
    Parcel& state = m_parcels[parcel];
    state = {std::max(state.daysLeft + days, 0), GameClock::Instance().EndOfGameDay() + 1, state.isBought || days > 0};
    Profile<NewYearData>().SaveChange();
}

int NewYearParcels::DaysLeft(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return state == m_parcels.end() ? 0 : state->second.daysLeft;
}

int NewYearParcels::DaysTaken(int parcel) const {
    return IsBought(parcel) ? std::max(NewYearRules::Get().parcelDays + 1 - DaysLeft(parcel), 0) : 0;
}

int64_t NewYearParcels::SecondsToNext(int parcel) const {
    const auto state = m_parcels.find(parcel);
    if (state == m_parcels.end()) return 0;
    return ConsumedTime::RemainingCooldown(state->second.nextGiftTime, GameClock::Instance().NowInSeconds(),
                                           GameClock::DAY_SECONDS);
}

bool NewYearParcels::Take(int parcel) {
    if (DaysLeft(parcel) < 1 || SecondsToNext(parcel) > 0) return false;
    AddDays(parcel, -1);
    return true;
}

int NewYearParcels::CountUnclaimed() const {
    return int(std::ranges::count_if(
        All(), [this](const auto& row) { return DaysLeft(row->id) > 0 && SecondsToNext(row->id) < 1; }));
}

void NewYearParcels::StoreUnclaimed() {
    for (auto& [parcel, state] : m_parcels)
        for (; state.daysLeft > 0; --state.daysLeft) Profile<UnclaimedGifts>().Add(DailyGifts(parcel));
}
