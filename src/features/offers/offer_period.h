#pragma once
#include "player/shop/shop_data.h"

// How long an offer stands open, or stays away. By the server's clock alone: while nobody knows the time, nothing is
// left of it.
class OfferPeriod : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved(m_saveKey, m_end); }
    void RefreshData() override;  // from a wrong date
    int64_t SecondsLeft() const;

protected:
    explicit OfferPeriod(const char* saveKey) : m_saveKey(saveKey) {}
    virtual int64_t MaxDuration() const = 0;
    int64_t m_end = 0;  // 0: there was none yet

private:
    const char* m_saveKey;
};
