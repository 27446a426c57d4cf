#pragma once
#include "player/shop/shop_data.h"

class SaleBundleItemData;

// The packs that the shop's table marks as champion packs. Each player may buy one of them, until endTime. FindOffer
// returns the pack with the most heroes, but never a pack with a hero that the player has.
class ChampionPacks : public ShopRecord {
public:
    int64_t endTime = 0;  // seconds since 1970; 0: no end
    void DescribeSaved(SavedFields& saved) override { saved("1", m_bought), saved("2", endTime), saved("5", m_kind); }
    bool IsOpen() const;
    std::shared_ptr<const SaleBundleItemData> FindOffer() const;  // or null
    int64_t SecondsLeft() const;                                  // 0 also without an end
    static bool LacksHeroesOf(const SaleBundleItemData& pack);    // true if the player has none of them
    void CountPurchase(const std::string& productId);             // does nothing if Payments already has the product

private:
    int m_bought = 0, m_kind = 0;  // m_kind: unused, but kept in the save file
};
