#pragma once
#include "player/shop/shop_data.h"

// A pack of the shop that stands open for some days. They begin when the player can first see it, and only once. By the
// server's clock alone: while nobody knows the time, it is closed.
class TimedPack : public ShopRecord {
public:
    void DescribeSaved(SavedFields& saved) override { saved(m_member, m_end); }
    void RefreshData() override;  // from a wrong date
    void Begin();
    int64_t SecondsLeft() const;

protected:
    TimedPack(const char* member, int row, int requiredMap) : m_member(member), m_row(row), m_map(requiredMap) {}

private:
    int64_t Length() const;
    const char* m_member;
    int m_row, m_map;
    int64_t m_end = 0;  // 0: it has not begun
};
