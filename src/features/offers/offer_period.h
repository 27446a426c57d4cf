#pragma once
#include "player/shop/shop_data.h"

// The time for which an offer stays open, or closed. Without the server's time, SecondsLeft is 0.
class OfferPeriod : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved(m_saveKey, m_end); }
    void RefreshData() override;  // corrects an end that was set under a wrong date
    int64_t SecondsLeft() const;

protected:
    explicit OfferPeriod(const char* saveKey) : m_saveKey(saveKey) {}
    virtual int64_t MaxDuration() const = 0;
    int64_t m_end = 0;  // 0: never started

private:
    const char* m_saveKey;
};
