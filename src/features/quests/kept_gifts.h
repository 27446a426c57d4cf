#pragma once
#include "design/goods/gifts.h"
#include "design/goods/rune_item.h"
#include "player/section.h"

// What the player has earned and not fetched when its time was over. He gets it on the world map.
class KeptGifts : public Section {
public:
    // Things that have melted when their event is over: nobody hears of them then.
    struct OnlyWhile {
        OnlyWhile(ItemType type, bool (*isOpen)());
    };
    KeptGifts() : Section("kept_gifts") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_gifts), saved("1", m_runes); }
    void InitData() override { m_gifts.clear(), m_runes.clear(); }
    void Keep(const Gifts& gifts);
    bool Give();  // false: there is nothing

private:
    std::vector<BaseItem> m_gifts;
    std::vector<RuneItem> m_runes;  // that have been drawn already
};
