#pragma once
#include "design/goods/shop_item_data.h"
#include "player/record.h"

// Counts how often the player has taken each pack of an event. A pack with a daily limit can be taken that many times
// each day, any other pack up to its total limit in the whole event. A daily limit that equals the total limit counts
// as none. Packs without any limit never sell out.
class LimitedPurchases : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("00", m_today), saved("01", m_wholeEvent); }
    void BeginDay() { m_today.clear(); }

    // False if the limit is reached, or if the pack has a limit and contains something that the player already owns.
    bool CanTake(const ShopItemData& row) const;
    int64_t SecondsToNext(const ShopItemData& row) const;  // until the next day; 0 unless today's limit is reached
    std::string CountText(const ShopItemData& row) const;  // "Taken: 1/3"; empty without a limit
    static int LimitOf(const ShopItemData& row) { return IsCountedPerEvent(row) ? row.totalLimit : row.dailyLimit; }
    void Add(const ShopItemData& row);
    // Whether an order belongs to an earlier day, so that it does not count today. False without a daily limit.
    static bool IsFromEarlierDay(const ShopItemData& row, int64_t ordered);
    void MergeHigherCounts(const LimitedPurchases& other);  // keeps the higher count of each pack for the whole event

private:
    int CountTaken(const ShopItemData& row) const;
    static bool IsCountedPerEvent(const ShopItemData& row) {
        return row.dailyLimit < 1 || row.dailyLimit == row.totalLimit;
    }
    static std::string KeyOf(const ShopItemData& row) {
        return row.productID.empty() ? std::to_string(row.id) : row.productID;
    }
    std::map<std::string, int> m_today, m_wholeEvent;  // by KeyOf, since packs of several tables may have the same ID
};
