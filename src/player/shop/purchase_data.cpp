#include "purchase_data.h"

#include "design/goods/hero_skin_items.h"
#include "player/profile.h"
#include "player/saving/copy_stamp.h"

REGISTER_SECTION(PurchaseData, .cloud = "pu", .load = 180)

// The store reports a player's orders to all their devices, so order ids must be unique across devices.
static std::string OrderPrefix(int64_t device) { return std::to_string(device) + "-"; }

std::string PurchaseData::NewOrder() {
    return *ordersOfThisRun.insert(OrderPrefix(CopyStamp::ThisDevice()) + std::to_string(++m_lastNumber)).first;
}

void PurchaseData::MarkCopied(const Orders& orders) {
    if (std::erase_if(uncopied, [&](const auto& entry) { return orders.contains(entry.first); }) > 0) SaveSoon();
}

bool PurchaseData::IsFromOtherDevice(const std::string& order) {
    return order.find('-') != std::string::npos && !order.starts_with(OrderPrefix(CopyStamp::ThisDevice()));
}

void PurchaseData::MergeReplaced(const Section& replaced) {
    const auto& current = static_cast<const PurchaseData&>(replaced);
    for (const auto& [order, purchase] : current.pending) pending[order] = purchase;
    const auto copied = std::exchange(uncopied, {});  // the copy contains them, so the server has them
    for (const auto& [order, purchase] : current.uncopied)
        if (!copied.contains(order)) (pending[order] = purchase).isPaid = true;
    m_lastNumber = std::max(m_lastNumber, current.m_lastNumber);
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
