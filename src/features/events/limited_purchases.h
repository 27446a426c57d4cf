#pragma once
#include "design/goods/shop_item_data.h"
#include "player/record.h"

// Counts how often the player has taken each pack of an event. A daily limit applies only if it differs from the pack's
// total limit; otherwise the total limit applies to the whole event. Packs without any limit never sell out.
class LimitedPurchases : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("00", m_today), saved("01", m_wholeEvent); }
    void InitData() override { m_today.clear(), m_wholeEvent.clear(); }
    void BeginDay() { m_today.clear(); }

    bool CanTake(const ShopItemData& row) const;  // with a limit, false also if the player owns a part of the pack
    int64_t SecondsToNext(const ShopItemData& row) const;  // 0 unless today's limit is reached
    std::string CountText(const ShopItemData& row) const;  // "1/3"; empty without a limit
    void Add(const ShopItemData& row);
    static bool IsFromEarlierDay(const ShopItemData& row, int64_t ordered);  // false without a daily limit
    void MergeHigherCounts(const LimitedPurchases& other);  // keeps the higher count of each pack for the whole event

private:
    static int LimitOf(const ShopItemData& row) { return IsCountedPerEvent(row) ? row.totalLimit : row.dailyLimit; }
    int CountTaken(const ShopItemData& row) const;
    static bool IsCountedPerEvent(const ShopItemData& row) {
        return row.dailyLimit < 1 || row.dailyLimit == row.totalLimit;
    }
    static std::string KeyOf(const ShopItemData& row) {
        return row.productID.empty() ? std::to_string(row.id) : row.productID;
    }
    std::map<std::string, int> m_today, m_wholeEvent;  // by KeyOf, since packs of several tables may have the same ID
};
