#pragma once
#include "base/consumed_time.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "new_year_parcels.h"
#include "new_year_wheel.h"

// What the event's tables leave open.
class NewYearRules : public Component {
public:
    int piecesADay = 0, plainSwapsADay = 0, spinsWithoutCoins = 0;
    int daysWithoutPieces = 0;           // at the end, when they could hardly be used any more
    int firstMap = 0, wavesPerRoll = 0;  // that bring pieces: in the campaign (from 0), in the cup
    int parcelDays = 0;                  // on which a parcel brings something, after the one on which it is bought
    FIELDS(Component, piecesADay, plainSwapsADay, spinsWithoutCoins, daysWithoutPieces, firstMap, wavesPerRoll,
           parcelDays)
    static const NewYearRules& Get();
};

// Battles bring pieces of torn portraits. A row of them is swapped for a surprise, tickets turn a wheel, and parcels
// bring something on each day of a week.
class NewYearData : public LiveEventData {
public:
    static constexpr EventType TYPE{38};
    std::map<int, int> pieces;  // by hero
    NewYearWheel wheel;
    NewYearParcels parcels;
    LimitedPurchases packs;

    NewYearData() : LiveEventData("event_new_year", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void BeginDay();

    // What a battle brings, by the place of its kind in the table. `draws`: more than one for a long fight.
    Gifts RollPieces(int kind, int draws = 1);
    Gifts ApplyDailyLimit(const Gifts& found);  // none: the day has brought enough
    std::vector<ExchangeOffer> Offers() const;
    void AddSwap();
    Gifts RollSurprise(int box) const;

    static Rows<SaleBundleItemData> Packs();
    int64_t SecondsToPack(const ShopItemData& row) const;  // some open again after hours
    void AddPack(const ShopItemData& row);

    // What waits for him.
    int CountPossibleSwaps() const;
    int CountFreePacks() const;

protected:
    void SettleRun() override;

private:
    std::map<int, int64_t> m_packOpenTimes;  // packs, by id; only stored: m_pauses decides
    std::map<int, ConsumedTime> m_packCooldowns;
    int m_foundToday = 0, m_swappedToday = 0;
};
