#pragma once
#include "design/goods/sale_bundle_item_data.h"

// What comes on the day of the purchase and on each of the next is paid at once.
class NewYearParcels {
public:
    void DescribeSaved(SavedFields& saved);

    static Rows<SaleBundleItemData> All();
    static Gifts DailyGifts(int parcel);
    bool CanBuy(int parcel) const;
    void Begin(int parcel);
    void AddDays(int parcel, int days);  // from tomorrow on

    int DaysLeft(int parcel) const;
    int DaysTaken(int parcel) const;  // with the one that came with it; 0: not bought
    int64_t SecondsToNext(int parcel) const;
    bool Take(int parcel);
    int CountUnclaimed() const;
    void StoreUnclaimed();  // for him, when the event is over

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
