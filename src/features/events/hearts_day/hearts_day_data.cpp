#include "hearts_day_data.h"

#include "design/design_table.h"
#include "features/events/event_packs.h"
#include "features/events/live_event.h"
#include "player/days/day_rollover.h"
#include "player/profile.h"

REGISTER_SECTION(HeartsDayData, .cloud = "hd", .load = 263)

static const DesignTable<GiftListData> heartGifts("EventDataLoader/_valentinesDailyLogin");
static const DesignTable<SaleBundleItemData> darkPacks("EventDataLoader/_valentinesDarkLove");
static const DesignTable<SaleBundleItemData> brightPacks("EventDataLoader/_valentinesDemonAngel");
static const DesignTable<SaleBundleItemData> heartOffers("EventDataLoader/_valentinesShop");
static const DayRollover newDay(10, BeginPackDay<HeartsDayData>);

void HeartsDayData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("00", hearts), saved("03", m_exchanged), saved("04", packs), days.DescribeSaved(saved);
}

void HeartsDayData::SettleRun() {
    if (LiveEvent::IsUnlocked(TYPE)) days.StoreUnclaimed(Gifts());
}

void HeartsDayData::Refresh() {
    UpdateRun();
    if (IsOpen() && days.UpdateDay()) SaveSoon();
}

Rows<GiftListData> HeartsDayData::Gifts() { return heartGifts.All(); }

Rows<SaleBundleItemData> HeartsDayData::Packs() {
    auto packs = JoinPacks(darkPacks, brightPacks);
    std::ranges::copy_if(heartOffers, std::back_inserter(packs), [](const auto& row) { return row->IsSoldForMoney(); });
    return packs;
}

std::vector<ExchangeOffer> HeartsDayData::Offers() const {
    std::vector<ExchangeOffer> offers;
    for (const auto& row : heartOffers) {
        if (row->IsSoldForMoney()) continue;  // see Packs
        const auto count = m_exchanged.find(row->id);
        offers.push_back({row->id,
                          {row->GetCurrencyPrice().Clone()},
                          row->GetGifts(),
                          count == m_exchanged.end() ? 0 : count->second,
                          row->totalLimit});
    }
    return offers;
}

void HeartsDayData::AddExchange(int offer) {
    ++m_exchanged[offer];
    SaveSoon();
}
