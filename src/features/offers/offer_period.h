#pragma once
#include "player/shop/shop_data.h"

// A saved countdown, to the end of an offer or to the next one. Without the server's time, SecondsLeft is 0.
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
