#pragma once
#include "player/shop/shop_data.h"

// Who has none of the heroes in the shop's pack of challengers hears of it once a day.
class HeroPackNews : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved("02", m_next); }
    void RefreshData() override;  // from a wrong date
    bool IsDue();                 // and counts as told

private:
    int64_t m_next = 0;
};
