#include "limited_purchases.h"

#include "base/game_clock.h"
#include "player/can_use.h"

int LimitedPurchases::Taken(const ShopItemData& row) const {
    const auto& counts = IsOfWholeEvent(row) ? m_inAll : m_today;
    const auto count = counts.find(NameOf(row));
    return count == counts.end() ? 0 : count->second;
}

bool LimitedPurchases::CanTake(const ShopItemData& row) const {
    return LimitOf(row) < 1 || (Taken(row) < LimitOf(row) && CanUseAll(row));
}

int64_t LimitedPurchases::SecondsToNext(const ShopItemData& row) const {
    const bool isTaken = !IsOfWholeEvent(row) && Taken(row) >= LimitOf(row);
    return isTaken ? GameClock::Instance().GetEndTimeOfDaySecondsRemain() + 1 : 0;
}

std::string LimitedPurchases::Count(const ShopItemData& row) const {
    const int limit = LimitOf(row);
    return limit < 1 ? "" : std::to_string(std::min(Taken(row), limit)) + "/" + std::to_string(limit);
}

void LimitedPurchases::Add(const ShopItemData& row) { ++(IsOfWholeEvent(row) ? m_inAll : m_today)[NameOf(row)]; }

bool LimitedPurchases::IsPast(const ShopItemData& row, int64_t ordered) {
    return !IsOfWholeEvent(row) && ordered < GameClock::Instance().StartTimeOfDaySeconds();
}

void LimitedPurchases::KeepHigher(const LimitedPurchases& others) {
    for (const auto& [pack, count] : others.m_inAll) m_inAll[pack] = std::max(m_inAll[pack], count);
}
