#pragma once
#include "shop_data.h"

// The player's purchases with real money.
class Payments : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("0", m_products), saved("07", m_count), saved("018", m_daysSinceLast);
    }
    void Add(const std::string& productId);  // saved together with the goods
    bool Has(const std::string& productId) const { return m_products.contains(productId); }
    int Count() const { return m_count; }

    void BeginDay();
    int DaysSinceLast() const { return m_daysSinceLast; }  // starts again at 0 after a week

private:
    std::map<std::string, int> m_products;
    int m_count = 0, m_daysSinceLast = 0;
};
