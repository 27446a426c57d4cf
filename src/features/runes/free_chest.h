#pragma once
#include "base/consumed_time.h"
#include "player/shop/shop_data.h"

// The cooldown of the free rune chest.
class FreeChest : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved("3", m_cooldown.end), saved("020", m_cooldown.consumed); }
    void RefreshData() override;
    int64_t SecondsLeft() const;  // 0: a chest is free now
    void StartCooldown();
    void EndCooldown();  // a chest is free one second later

private:
    ConsumedTime m_cooldown;
};
