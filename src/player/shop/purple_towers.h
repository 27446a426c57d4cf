#pragma once
#include "base/types/tower_type.h"
#include "design/goods/gifts.h"
#include "shop_data.h"

// The purple branch of each line of towers, which has to be bought.
class PurpleTowers : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("03", m_bought[0]), saved("04", m_bought[1]), saved("05", m_bought[2]), saved("06", m_bought[3]);
    }
    void Add(TowerType line);
    bool Has(TowerType line) const { return size_t(line) < m_bought.size() && m_bought[size_t(line)] > 0; }
    bool HasAny() const {
        return std::ranges::any_of(m_bought, [](int count) { return count > 0; });
    }
    Gifts Lacking() const;
    bool CanEarnOne() const;

private:
    std::array<int, 4> m_bought{};  // by line
};
