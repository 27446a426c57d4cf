#pragma once
#include "design/goods/gifts.h"
#include "design/goods/rune_item.h"

// It takes a copy of every gift of the first week. Who buys the bag gets them all a second time.
class BottomlessBag {
public:
    bool isBought = false;

    void DescribeSaved(SavedFields& saved) { saved("10", isBought), saved("11", m_items), saved("12", m_runes); }
    void Put(const Gifts& gifts);
    Gifts All() const;
    bool IsEmpty() const { return m_items.empty() && m_runes.empty(); }
    void Empty() { m_items.clear(), m_runes.clear(); }

private:
    std::vector<BaseItem> m_items;
    std::vector<RuneItem> m_runes;
};
