#pragma once
#include "player/shop/shop_data.h"

// The first purchase of each crystal pack gives a bonus.
class FirstCrystalBonus : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved("lstFirstPurchaseCrystalShop", m_bought); }
    bool IsAvailable(const std::string& productId) const {
        return !productId.empty() && !std::ranges::count(m_bought, productId);
    }
    void MarkUsed(const std::string& productId) {
        if (IsAvailable(productId)) m_bought.push_back(productId);
        SaveSoon();
    }

private:
    std::vector<std::string> m_bought;
};
