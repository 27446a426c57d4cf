#pragma once
#include "player/shop/shop_data.h"

enum class MonthlyCard { MINI, SUPER };
ENUM_NAMES(MonthlyCard, MINI, SUPER)

// Two cards that give daily gifts for a number of days. A day on which the player claims nothing is not lost.
class MonthlyCards : public ShopRecord {
public:
    MonthlyCards() : ShopRecord("015") {}
    void DescribeSaved(SavedFields& saved) override;

    int DaysLeft(MonthlyCard card) const { return m_days[size_t(card)]; }
    void AddDays(MonthlyCard card, int days);  // today's gifts can be claimed at once
    bool CanBuy(MonthlyCard card) const { return DaysLeft(card) < 1; }
    bool CanClaim(MonthlyCard card) const;  // today's gifts are not claimed yet
    void UseDay(MonthlyCard card);          // the caller gives the gifts
    bool HasBought(MonthlyCard card) const { return m_hasBought[size_t(card)]; }
    void SetBought(MonthlyCard card) { m_hasBought[size_t(card)] = true; }

private:
    std::array<int, 2> m_days{};
    std::array<bool, 2> m_hasBought{};  // the first purchase is cheaper
};
