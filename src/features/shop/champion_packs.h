#pragma once
#include "player/shop/shop_data.h"

class SaleBundleItemData;

// The packs that the shop's table marks as champions: each player may buy one, and only until their time is over. The
// map offers him the one with the most heroes, as long as he has none of them.
class ChampionPacks : public ShopRecord {
public:
    int64_t endTime = 0;  // seconds since 1970; 0: nobody has set one
    void DescribeSaved(SavedFields& saved) override { saved("1", m_bought), saved("2", endTime), saved("5", m_kind); }
    bool IsOpen() const;
    std::shared_ptr<const SaleBundleItemData> FindOffer() const;  // or none
    int64_t SecondsLeft() const;                                  // 0 also while nobody has set an end
    static bool LacksHeroesOf(const SaleBundleItemData& pack);    // all of them
    void CountPurchase(const std::string& productId);             // before it is among the payments

private:
    int m_bought = 0, m_kind = 0;
};
