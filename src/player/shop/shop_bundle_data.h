#pragma once
#include "base/lived_time.h"
#include "purchase_event_data.h"

// The bundles that the shop offers anew every day. The first costs nothing.
class ShopDailyBundleData : public Record {
public:
    void DescribeSaved(SavedFields& saved) override { saved("01", m_bundleData); }
    void RefreshData() override { m_bundleData.Clear(); }
    void AddPurchasedBundle(const ShopItemData& row) { m_bundleData.AddPurchased(row); }
    bool CanPurchaseBundle(const ShopItemData& row) const { return m_bundleData.CanPurchase(row); }
    bool CanReceiveFreeBundle() const;

private:
    PurchaseEventData m_bundleData;
};

// The same for a week, which ends on Monday.
class ShopWeeklyBundleData : public Record {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("01", m_bundleData), saved("02", m_week.end), saved("03", m_week.lived);
    }
    void InitData() override { m_week = {}; }
    void RefreshData() override;
    void AddPurchasedBundle(const ShopItemData& row) { RefreshData(), m_bundleData.AddPurchased(row); }
    bool CanPurchaseBundle(const ShopItemData& row) const { return m_bundleData.CanPurchase(row); }
    bool CanReceiveFreeBundle() const;
    int64_t GetTimeRemainReset() const;

private:
    PurchaseEventData m_bundleData;
    LivedTime m_week;
};
