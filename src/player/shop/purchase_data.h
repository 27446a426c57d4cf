#pragma once
#include "design/goods/packed_gifts.h"
#include "design/goods/shop_item_data.h"
#include "player/section.h"

#include <set>

// Goods that wait for their payment, as they were when the player chose them.
struct PendingPurchase : PackedGifts {
    int rowId = 0, type = 0;
    std::string productId;
    int64_t ordered = 0;  // by the GameClock
    void DescribeSaved(SavedFields& saved) {
        saved("i", rowId), saved("t", type), saved("p", productId), saved("o", ordered);
        PackedGifts::DescribeSaved(saved);
    }
};

// What has been ordered for money. An order leaves this list with the transaction that brings its goods, so that a
// payment which is told twice, or after a restart, brings them once.
class PurchaseData : public Section {
public:
    std::map<std::string, PendingPurchase> pending;
    std::set<std::string>
        ordersOfThisRun;      // orders of this run: the store will answer. Those of earlier ones may wait for ever
    PackedGifts unseenGoods;  // goods that have come: the player has not been told
    PurchaseData() : Section("purchase_data") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("0", pending), saved("1", m_lastNumber), saved("2", unseenGoods);
    }
    std::string NewOrder();
    bool IsPending(const BaseItem& item) const;               // somebody or something that one has only once
    static bool IsFromOtherDevice(const std::string& order);  // and perhaps in a copy that he has not fetched yet
    void MergeReplaced(const Section& replaced) override;     // it is paid for, whichever game goes on

private:
    int m_lastNumber = 0;
};
