#pragma once
#include "base/consumed_time.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "player/shop/purchase_counts.h"
#include "player/shop/shop_data.h"

inline const DesignTable<CustomBundleItemData> dailyBundles("ShopDataLoader/dailyBundle");
inline const DesignTable<CustomBundleItemData> weeklyBundles("ShopDataLoader/weeklyBundle");

// Bundles that the shop restocks every day or week. The first one is free.
class ShopBundles : public ShopRecord {
public:
    bool CanBuy(const ShopItemData& row) const { return m_bought.CanPurchase(row); }
    bool HasFreeBundle() const;
    virtual void CountPurchase(const ShopItemData& row);
    virtual void StartPeriod() = 0;
    virtual int64_t SecondsToRestock() const = 0;  // until all bundles can be bought again
    virtual int64_t PeriodStart() const = 0;       // of the current day or week

protected:
    ShopBundles(const char* name, const DesignTable<CustomBundleItemData>& table) : ShopRecord(name), m_table(&table) {}
    PurchaseCounts m_bought;

private:
    const DesignTable<CustomBundleItemData>* m_table;
};

class DailyBundles : public ShopBundles {
public:
    DailyBundles() : ShopBundles("016", dailyBundles) {}
    void DescribeSaved(SavedFields& saved) override { saved("01", m_bought); }
    void StartPeriod() override { m_bought.Clear(); }
    int64_t SecondsToRestock() const override;
    int64_t PeriodStart() const override;
};

// The week begins on Monday.
class WeeklyBundles : public ShopBundles {
public:
    WeeklyBundles() : ShopBundles("017", weeklyBundles) {}
    void DescribeSaved(SavedFields& saved) override {
        saved("01", m_bought), saved("02", m_week.end), saved("03", m_week.consumed);
    }
    void CountPurchase(const ShopItemData& row) override;
    void StartPeriod() override;
    int64_t SecondsToRestock() const override;
    int64_t PeriodStart() const override;

private:
    ConsumedTime m_week;
};
