#pragma once
#include "base/consumed_time.h"
#include "player/shop/shop_data.h"

// A chest of runes is free every few hours.
class FreeChest : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved("3", m_cooldown.end), saved("020", m_cooldown.consumed); }
    void RefreshData() override;
    int64_t SecondsLeft() const;  // 0: it is there
    void Take();
    void EndCooldown();  // the next second has one

private:
    ConsumedTime m_cooldown;
};
