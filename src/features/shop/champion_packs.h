#pragma once
#include "player/shop/shop_data.h"

// The packs that the shop's table marks as champions: each player may buy one, and only until their time is over.
class ChampionPacks : public ShopRecord {
public:
    int64_t end = 0;  // seconds since 1970; 0: they have not begun
    void DescribeSaved(SavedFields& saved) override { saved("1", m_bought), saved("2", end), saved("5", m_kind); }
    bool IsOpen() const;
    void Count(const std::string& productId);  // before it is among the payments

private:
    int m_bought = 0, m_kind = 0;
};
