#pragma once
#include "shop_data.h"

// What the player has bought for money.
class Payments : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("0", m_products), saved("07", m_count), saved("018", m_daysSinceLast);
    }
    void Add(const std::string& productId);  // it is stored together with the goods
    bool Has(const std::string& productId) const { return m_products.contains(productId); }
    int Count() const { return m_count; }

    void BeginDay();
    int DaysSinceLast() const { return m_daysSinceLast; }  // they begin anew after a week

private:
    std::map<std::string, int> m_products;
    int m_count = 0, m_daysSinceLast = 0;
};
