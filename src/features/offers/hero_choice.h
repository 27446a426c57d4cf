#pragma once
#include "player/shop/shop_data.h"

class SaleBundleItemData;

// A pack of heroes whom the player chooses, for those who have paid before. It is on the map for two days, and again
// after a pause of three. By the server's clock alone: while nobody knows the time, it is closed.
class HeroChoice : public ShopRecord {
public:
    static std::shared_ptr<const SaleBundleItemData> Pack();

    void DescribeSaved(SavedFields& saved) override { saved("01", m_end); }
    void RefreshData() override;  // from a wrong date
    void ShowAgain();
    int64_t SecondsLeft() const;
    bool IsOpen() const;

private:
    int64_t m_end = 0;
};
