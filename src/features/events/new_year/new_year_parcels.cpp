#include "new_year_parcels.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "design/design_table.h"
#include "features/quests/kept_gifts.h"
#include "new_year_data.h"
#include "player/profile.h"

void NewYearParcels::DescribeSaved(SavedFields& saved) { saved("10", m_parcels); }

static const DesignTable<SaleBundleItemData> parcels("EventDataLoader/newYearSalebundleData");
static const DesignTable<SaleBundleItemData> parcelParts("EventDataLoader/newYearDailyReceiveData");
Rows<SaleBundleItemData> NewYearParcels::All() { return parcels.All(); }

Gifts NewYearParcels::DailyPart(int parcel) {
    const auto row = parcelParts[parcel];
    return row ? row->GetGifts() : Gifts();
}

bool NewYearParcels::CanBuy(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return Profile<NewYearData>().IsOpen() && (state == m_parcels.end() || !state->second.isBought) &&
           Profile<NewYearData>().SecondsLeft() > NewYearRules::Get().parcelDays * GameClock::DayLength();
}

void NewYearParcels::Begin(int parcel) { Add(parcel, NewYearRules::Get().parcelDays); }

void NewYearParcels::Add(int parcel, int days) {
    Parcel& state = m_parcels[parcel];
    state = {std::max(state.left + days, 0), GameClock::Instance().GetEndTimeOfDaySeconds() + 1,
             state.isBought || days > 0};
    Profile<NewYearData>().Changed();
}

int NewYearParcels::Left(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return state == m_parcels.end() ? 0 : state->second.left;
}

int NewYearParcels::Taken(int parcel) const {
    const auto state = m_parcels.find(parcel);
    return state == m_parcels.end() || !state->second.isBought
               ? 0
               : std::max(NewYearRules::Get().parcelDays + 1 - state->second.left, 0);
}

int64_t NewYearParcels::SecondsToNext(int parcel) const {
    const auto state = m_parcels.find(parcel);
    if (state == m_parcels.end()) return 0;
    return LivedTime::PauseLeft(state->second.opens, GameClock::Instance().NowInSeconds(), GameClock::DAY_SECONDS);
}

bool NewYearParcels::Take(int parcel) {
    if (Left(parcel) < 1 || SecondsToNext(parcel) > 0) return false;
    Add(parcel, -1);
    return true;
}

int NewYearParcels::CountWaiting() const {
    return int(std::ranges::count_if(
        All(), [this](const auto& row) { return Left(row->id) > 0 && SecondsToNext(row->id) < 1; }));
}

void NewYearParcels::KeepRest() {
    for (auto& [parcel, state] : m_parcels)
        for (; state.left > 0; --state.left) Profile<KeptGifts>().Keep(DailyPart(parcel));
}
