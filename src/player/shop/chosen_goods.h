#pragma once
#include "design/goods/rune_item.h"
#include "shop_data.h"

// What the player has chosen for a pack before paying for it.
class ChosenGoods : public ShopRecord {
public:
    std::vector<int> heroes;                // for the shop's hero pack
    std::vector<BaseItem> firstWeekHeroes;  // for the hero pack of the first week
    void DescribeSaved(SavedFields& saved) override {
        saved("00", heroes), saved("09", firstWeekHeroes), saved("010", m_runes), saved("011", m_rune);
    }

private:
    std::vector<RuneItem> m_runes;  // m_runes and m_rune are used only by older versions
    RuneItem m_rune;
};
