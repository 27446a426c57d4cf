#pragma once
#include "design/goods/shop_item_data.h"
#include "player/record.h"

// How often the player has taken each pack of an event. A limit is that of a day; where the day has none, or the same
// as the whole event, it is that of the event. Without a limit nothing is ever sold out.
class LimitedPurchases : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("00", m_today), saved("01", m_wholeEvent); }
    void InitData() override { m_today.clear(), m_wholeEvent.clear(); }
    void BeginDay() { m_today.clear(); }

    bool CanTake(const ShopItemData& row) const;           // with a limit, false also when he owns a part of it
    int64_t SecondsToNext(const ShopItemData& row) const;  // when today's are taken, else 0
    std::string CountText(const ShopItemData& row) const;  // "1/3"; empty without a limit
    void Add(const ShopItemData& row);
    static bool IsFromEarlierDay(const ShopItemData& row, int64_t ordered);  // it would have counted on an earlier day
    void MergeHigherCounts(const LimitedPurchases& others);                  // of the whole event: the higher count

private:
    static int LimitOf(const ShopItemData& row) { return IsOfWholeEvent(row) ? row.totalLimit : row.dailyLimit; }
    int CountTaken(const ShopItemData& row) const;
    static bool IsOfWholeEvent(const ShopItemData& row) {
        return row.dailyLimit < 1 || row.dailyLimit == row.totalLimit;
    }
    static std::string KeyOf(const ShopItemData& row) {
        return row.productID.empty() ? std::to_string(row.id) : row.productID;
    }
    std::map<std::string, int> m_today, m_wholeEvent;  // packs of several tables may have the same id
};
