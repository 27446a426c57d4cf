#include "purchase_data.h"

#include "base/game_clock.h"
#include "design/goods/hero_skin_items.h"
#include "player/profile.h"
#include "player/saving/copy_stamp.h"

REGISTER_SECTION(PurchaseData, .cloud = "pu", .load = 180)

// The store reports a player's orders to all their devices, so order ids must be unique across devices. They end with
// the time, since a copied or restored home folder has the same device id and continues with the same numbers.
static std::string OrderPrefix(int64_t device) { return std::to_string(device) + "-"; }

std::string PurchaseData::NewOrder() {
    const std::string time = std::to_string(GameClock::Instance().NowInSeconds());
    const std::string order = OrderPrefix(CopyStamp::ThisDevice()) + std::to_string(++m_lastNumber) + "-" + time;
    return *ordersOfThisRun.insert(order).first;
}

void PurchaseData::AddGiven(const std::string& order, const PendingPurchase& purchase) {
    given[order] = purchase;
    SaveSoon();
}

bool PurchaseData::IsFromOtherDevice(const std::string& order) {
    return order.find('-') != std::string::npos && !order.starts_with(OrderPrefix(CopyStamp::ThisDevice()));
}

void PurchaseData::MergeReplaced(const Section& replaced) {
    const auto& other = static_cast<const PurchaseData&>(replaced);
    for (const auto& [order, purchase] : other.pending)
        if (!given.contains(order)) pending[order] = purchase;
    for (const auto& [order, purchase] : other.given)
        if (!given.contains(order)) (pending[order] = purchase).wasGivenElsewhere = true;
    m_lastNumber = std::max(m_lastNumber, other.m_lastNumber);
}

bool PurchaseData::IsPending(const BaseItem& item) const {
    const ItemType type = item.ItemType();
    if (type != ItemType::Hero && type != ItemType::UnlockTowerPurple && !IsHeroSkin(type)) return false;
    return std::ranges::any_of(pending, [&](const auto& entry) {
        return ordersOfThisRun.contains(entry.first) &&
               std::ranges::any_of(entry.second.items, [&item](const BaseItem& coming) {
                   return coming.type == item.type && coming.id == item.id;
               });
    });
}
