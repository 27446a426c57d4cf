#include "limited_purchases.h"

#include "player/data_utils.h"

bool LimitedPurchases::CanTake(const ShopItemData& row) const {
    if (!row.IsLimitNumberInDay()) return true;
    const auto& counts = IsOfWholeEvent(row) ? m_inAll : m_today;
    const auto count = counts.find(NameOf(row));
    return (count == counts.end() || count->second < row.LimitNumberInDay) && DataUtils::CanBuyBundle(row);
}

void LimitedPurchases::Add(const ShopItemData& row) { ++(IsOfWholeEvent(row) ? m_inAll : m_today)[NameOf(row)]; }
