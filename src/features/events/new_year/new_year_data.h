#pragma once
#include "base/consumed_time.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"
#include "new_year_parcels.h"
#include "new_year_wheel.h"

// Rules of the event that its tables do not contain.
class NewYearRules : public Component {
public:
    int piecesADay = 0;          // no more pieces are found on a day with this many
    int plainExchangesADay = 0;  // exchanges on the same day before the best runes can appear
    int spinsWithoutCoins = 0;   // the first turns of the wheel, which bring no ancient coins
    int daysWithoutPieces = 0;   // at the end of the event, when pieces would come too late
    int firstMap = 0;            // the first campaign map with pieces, from 0
    int wavesPerRoll = 0;        // cup waves for each draw of pieces
    int parcelDays = 0;          // days on which a parcel brings gifts, after the day of purchase
    FIELDS(Component, piecesADay, plainExchangesADay, spinsWithoutCoins, daysWithoutPieces, firstMap, wavesPerRoll,
           parcelDays)
    static const NewYearRules& Get();
};

// Battles bring pieces of portraits. A set of pieces is exchanged for a surprise box, tickets turn a wheel, and parcels
// bring gifts on each day of a week.
class NewYearData : public LiveEventData {
public:
    static constexpr EventType TYPE{38};
    std::map<int, int> pieces;  // by hero
    NewYearWheel wheel;
    NewYearParcels parcels;
    LimitedPurchases packs;

    NewYearData() : LiveEventData("event_new_year", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { *this = NewYearData(); }
    void BeginDay();

    // Draws the pieces that a battle brings. `kind` is a row of the chance table. Long cup battles have several draws.
    Gifts RollPieces(int kind, int draws = 1);
    // Counts the pieces as found today and returns them. Returns nothing if today's limit was already reached.
    Gifts ApplyDailyLimit(const Gifts& found);
    std::vector<ExchangeOffer> Offers() const;
    void AddExchange();
    Gifts RollSurprise(int box) const;

    static Rows<SaleBundleItemData> Packs();
    int64_t SecondsToPack(const ShopItemData& row) const;  // some packs have a cooldown of hours
    void AddPack(const ShopItemData& row);

    int CountPossibleExchanges() const;
    int CountFreePacks() const;

protected:
    void SettleRun() override;

private:
    std::map<int, int64_t> m_packOpenTimes;  // by pack; saved but not used, since m_packCooldowns decides
    std::map<int, ConsumedTime> m_packCooldowns;
    int m_foundToday = 0, m_exchangedToday = 0;
};
