#pragma once
#include "base/types/tower_type.h"
#include "design/goods/gifts.h"
#include "shop_data.h"

// The purple towers that the player owns, one for each tower line. They are bought with real money, or free for players
// with enough hell stars. These stars are not spent.
class PurpleTowers : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("03", m_given[0]), saved("04", m_given[1]), saved("05", m_given[2]), saved("06", m_given[3]);
    }
    void Add(TowerType line);
    bool Has(TowerType line) const { return size_t(line) < m_given.size() && m_given[size_t(line)] > 0; }
    bool HasAny() const {
        return std::ranges::any_of(m_given, [](int count) { return count > 0; });
    }
    Gifts Missing() const;
    bool CanEarnOne() const;

private:
    std::array<int, 4> m_given{};  // number received, by line
};
