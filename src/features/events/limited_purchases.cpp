#include "limited_purchases.h"

#include "player/can_use.h"

bool LimitedPurchases::CanTake(const ShopItemData& row) const {
    const int limit = IsOfWholeEvent(row) ? row.limitTotalNumber : row.limitNumberInDay;
    if (limit < 1) return true;
    const auto& counts = IsOfWholeEvent(row) ? m_inAll : m_today;
    const auto count = counts.find(NameOf(row));
    return (count == counts.end() || count->second < limit) && CanUseAll(row);
}

void LimitedPurchases::Add(const ShopItemData& row) { ++(IsOfWholeEvent(row) ? m_inAll : m_today)[NameOf(row)]; }

void LimitedPurchases::AddAll(const LimitedPurchases& others) {
    for (const auto& [pack, count] : others.m_inAll) m_inAll[pack] = std::max(m_inAll[pack], count);
}
