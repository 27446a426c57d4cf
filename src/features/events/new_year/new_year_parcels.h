#pragma once
#include "design/goods/sale_bundle_item_data.h"

// What comes on the day of the purchase and on each of the next is paid at once.
class NewYearParcels {
public:
    void DescribeSaved(SavedFields& saved);

    static Rows<SaleBundleItemData> All();
    static Gifts DailyPart(int parcel);
    bool CanBuy(int parcel) const;
    void Begin(int parcel);
    void Add(int parcel, int days);  // from tomorrow on

    int Left(int parcel) const;
    int Taken(int parcel) const;  // with the one that came with it; 0: not bought
    int64_t SecondsToNext(int parcel) const;
    bool Take(int parcel);
    int CountWaiting() const;
    void KeepRest();  // for him, when the event is over

private:
    struct Parcel {
        int left = 0;
        int64_t opens = 0;
        bool isBought = false;
        void DescribeSaved(SavedFields& saved) { saved("10", left), saved("11", opens), saved("12", isBought); }
    };
    std::map<int, Parcel> m_parcels;
};
