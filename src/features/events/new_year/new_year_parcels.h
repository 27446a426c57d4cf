#pragma once
#include "design/goods/sale_bundle_item_data.h"

// Parcels that are bought once and bring gifts on the day of purchase and on each of the following days.
class NewYearParcels {
public:
    void DescribeSaved(SavedFields& saved);

    static Rows<SaleBundleItemData> All();
    static Gifts DailyGifts(int parcel);
    static int64_t SecondsOnSale();  // parcels are sold only while all their days fit into the event
    bool CanBuy(int parcel) const;
    bool IsBought(int parcel) const;
    void Begin(int parcel);
    void AddDays(int parcel, int days);  // -1 when a gift is taken; the next gift always comes tomorrow

    int DaysLeft(int parcel) const;
    int DaysTaken(int parcel) const;  // including the day of purchase; 0 if not bought
    int64_t SecondsToNext(int parcel) const;
    bool Take(int parcel);  // marks today's gifts as taken; false if there are none
    int CountUnclaimed() const;
    void StoreUnclaimed();  // moves the gifts of all remaining days to UnclaimedGifts

private:
    struct Parcel {
        int daysLeft = 0;
        int64_t nextGiftTime = 0;
        bool isBought = false;
        void DescribeSaved(SavedFields& saved) {
            saved("10", daysLeft), saved("11", nextGiftTime), saved("12", isBought);
        }
    };
    std::map<int, Parcel> m_parcels;
};
