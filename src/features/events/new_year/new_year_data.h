#pragma once
#include "base/lived_time.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/exchange_page_ui.h"
#include "features/events/limited_purchases.h"
#include "features/events/live_event_data.h"

class RandomItemLocalData;

// What the event's tables leave open.
class NewYearRules : public Component {
public:
    int piecesADay = 0, plainSwapsADay = 0, spinsWithoutCoins = 0;
    int daysWithoutPieces = 0;         // at the end, when they could hardly be used any more
    int firstMap = 0, wavesADraw = 0;  // that bring pieces: in the campaign, in the cup
    int parcelDays = 0;                // on which a parcel brings something, after the one on which it is bought
    FIELDS(Component, piecesADay, plainSwapsADay, spinsWithoutCoins, daysWithoutPieces, firstMap, wavesADraw,
           parcelDays)
    static const NewYearRules& Get();
};

// Battles bring pieces of torn portraits. A row of them is swapped for a surprise, tickets turn a wheel, and parcels
// bring something on each day of a week.
class NewYearData : public LiveEventData {
public:
    static constexpr EventType TYPE{38};
    int tickets = 0;
    std::map<int, int> pieces;  // by hero
    LimitedPurchases packs;

    NewYearData() : LiveEventData("event_new_year", TYPE) {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void BeginDay();

    // What a battle brings, by the place of its kind in the table. `draws`: more than one for a long fight.
    Gifts FindPieces(int kind, int draws = 1);
    std::vector<ExchangeOffer> Offers() const;
    void CountSwap();
    Gifts Surprise(int drawer) const;

    static Rows<RandomItemLocalData> Fields();  // of the wheel
    std::vector<double> Weights() const;        // of its fields
    int Spin();                                 // where it stops
    int Spins() const { return m_spins; }
    static Rows<SaleBundleItemData> Milestones();
    bool IsTaken(const SaleBundleItemData& milestone) const;
    bool CanTake(const SaleBundleItemData& milestone) const;
    void Take(const SaleBundleItemData& milestone);
    // One leaves him the choice: he may make it before he has reached it, and change his mind.
    static bool HasChoice(const SaleBundleItemData& milestone);
    void Choose(const Gifts& chosen);
    Gifts GiftsOf(const SaleBundleItemData& milestone) const;

    static Rows<SaleBundleItemData> Packs();
    int64_t SecondsToPack(const ShopItemData& row) const;  // some open again after hours
    void CountPack(const ShopItemData& row);

    // What comes today and on each of the next days is paid at once.
    static Rows<SaleBundleItemData> Parcels();
    static Gifts DailyPart(int parcel);
    bool CanBuyParcel(int parcel) const;
    void BeginParcel(int parcel);
    void AddParts(int parcel, int days);  // from tomorrow on
    int PartsLeft(int parcel) const;
    int PartsTaken(int parcel) const;  // with the one that came with it; 0: not bought
    int64_t SecondsToPart(int parcel) const;
    bool TakePart(int parcel);
    // What waits for him.
    int CountSwaps() const;
    int CountMilestones() const;  // and whether he can turn the wheel
    int CountParts() const;
    int CountFreePacks() const;

protected:
    void End() override;

private:
    struct Parcel {
        int left = 0;
        int64_t opens = 0;
        bool isBought = false;
        void DescribeSaved(SavedFields& saved) { saved("10", left), saved("11", opens), saved("12", isBought); }
    };
    std::map<int, Parcel> m_parcels;
    std::map<int, int64_t> m_opens;  // packs, by id
    std::map<int, LivedTime> m_pauses;
    std::vector<int> m_milestones;  // taken
    std::vector<BaseItem> m_chosen;
    int m_spins = 0, m_foundToday = 0, m_swappedToday = 0;
};
