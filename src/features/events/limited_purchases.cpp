#include "limited_purchases.h"

#include "base/game_clock.h"
#include "design/texts/phrases.h"
#include "player/can_acquire.h"

int LimitedPurchases::CountTaken(const ShopItemData& row) const {
    const auto& counts = IsCountedPerEvent(row) ? m_wholeEvent : m_today;
    const auto count = counts.find(KeyOf(row));
    return count == counts.end() ? 0 : count->second;
}

bool LimitedPurchases::CanTake(const ShopItemData& row) const {
    return LimitOf(row) < 1 || (CountTaken(row) < LimitOf(row) && CanAcquireAll(row));
}

int64_t LimitedPurchases::SecondsToNext(const ShopItemData& row) const {
    const bool isTaken = !IsCountedPerEvent(row) && CountTaken(row) >= LimitOf(row);
    return isTaken ? GameClock::Instance().SecondsToEndOfGameDay() + 1 : 0;
}

std::string LimitedPurchases::CountText(const ShopItemData& row) const {
    const int limit = LimitOf(row);
    return limit < 1 ? "" : Phrases::GetTakenCount(std::min(CountTaken(row), limit), limit);
}

void LimitedPurchases::Add(const ShopItemData& row) { ++(IsCountedPerEvent(row) ? m_wholeEvent : m_today)[KeyOf(row)]; }

bool LimitedPurchases::IsFromEarlierDay(const ShopItemData& row, int64_t ordered) {
    return !IsCountedPerEvent(row) && ordered < GameClock::Instance().StartOfDay();
}

void LimitedPurchases::MergeHigherCounts(const LimitedPurchases& other) {
    for (const auto& [pack, count] : other.m_wholeEvent) m_wholeEvent[pack] = std::max(m_wholeEvent[pack], count);
}
