#pragma once
#include "design/goods/packed_gifts.h"
#include "design/goods/shop_item_data.h"
#include "player/section.h"

#include <set>

// An unpaid order with its goods, as the player chose them.
struct PendingPurchase : PackedGifts {
    int rowId = 0, type = 0;
    std::string productId;
    int64_t ordered = 0;             // in seconds of GameClock
    bool wasGivenElsewhere = false;  // paid, but its goods are in a game that the player has not kept
    void DescribeSaved(SavedFields& saved) {
        saved("i", rowId), saved("t", type), saved("p", productId), saved("o", ordered), saved("f", wasGivenElsewhere);
        PackedGifts::DescribeSaved(saved);
    }
};

// Orders for real money. An order is removed in the transaction that gives its goods. So a payment that the store
// reports twice, or again after a restart, gives them only once.
class PurchaseData : public Section {
public:
    std::map<std::string, PendingPurchase> pending;
    std::map<std::string, PendingPurchase> given;  // paid orders whose goods this game contains
    // The store will answer these orders. Orders of earlier runs may never get an answer.
    std::set<std::string> ordersOfThisRun;
    PackedGifts unseenGoods;  // received, but not shown to the player yet
    PurchaseData() : Section("purchase_data") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("0", pending), saved("1", m_lastNumber), saved("2", unseenGoods), saved("3", given);
    }
    std::string NewOrder();
    void AddGiven(const std::string& order, const PendingPurchase& purchase);
    // Whether the item is in an unpaid order of this run. Always false for items that a player can own more than once.
    bool IsPending(const BaseItem& item) const;
    // Another device's order must not be finished here: its goods may be in a newer copy of the profile.
    static bool IsFromOtherDevice(const std::string& order);
    // Takes over pending orders, which may be paid already, and paid ones whose goods this game lacks.
    void MergeReplaced(const Section& replaced) override;

private:
    int m_lastNumber = 0;
};
