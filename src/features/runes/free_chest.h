#pragma once
#include "base/lived_time.h"
#include "player/shop/shop_data.h"

// A chest of runes is free every few hours.
class FreeChest : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved("3", m_wait.end), saved("020", m_wait.lived); }
    void RefreshData() override;
    int64_t SecondsLeft() const;  // 0: it is there
    void Take();
    void EndWait();  // the next second has one

private:
    LivedTime m_wait;
};
