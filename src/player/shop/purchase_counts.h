#pragma once
#include "design/goods/shop_item_data.h"
#include "player/can_acquire.h"
#include "player/record.h"

// How often each bundle of an offer has been bought. A totalLimit of 0 forbids purchases.
class PurchaseCounts : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("00", m_bought); }
    void CountPurchase(const ShopItemData& row) { ++m_bought[row.id]; }
    int PurchaseCount(int id) const {
        const auto bought = m_bought.find(id);
        return bought == m_bought.end() ? 0 : bought->second;
    }
    bool CanPurchase(const ShopItemData& row) const {
        return PurchaseCount(row.id) < row.totalLimit && CanAcquireAll(row);
    }
    void Clear() { m_bought.clear(); }

private:
    std::map<int, int> m_bought;
};
