#pragma once
#include "design/goods/rune_item.h"
#include "shop_data.h"

// What the player has chosen for a pack before he pays for it.
class ChosenGoods : public ShopRecord {
public:
    std::vector<int> heroes;                // for the shop's pack of heroes
    std::vector<BaseItem> firstWeekHeroes;  // for that of his first week
    void DescribeSaved(SavedFields& saved) override {
        saved("00", heroes), saved("09", firstWeekHeroes), saved("010", m_runes), saved("011", m_rune);
    }

private:
    std::vector<RuneItem> m_runes;  // Earlier versions asked for these before, too.
    RuneItem m_rune;
};
