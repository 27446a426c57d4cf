#include "bottomless_bag.h"

void BottomlessBag::Put(const Gifts& gifts) {
    for (const auto& gift : gifts)
        if (const auto* rune = dynamic_cast<const RuneItem*>(gift.get())) m_runes.push_back(*rune);
        else m_items.push_back(*gift);
}

Gifts BottomlessBag::All() const {
    Gifts all;
    for (const BaseItem& item : m_items) all.push_back(item.Clone());
    for (const auto& rune : m_runes) all.push_back(rune.Clone());
    return all;
}
