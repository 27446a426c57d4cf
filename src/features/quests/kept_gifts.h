#pragma once
#include "design/goods/packed_gifts.h"
#include "player/section.h"

// What the player has earned and not fetched when its time was over. He gets it on the world map.
class KeptGifts : public Section {
public:
    // Things that have melted when their event is over: nobody hears of them then.
    struct OnlyWhile {
        OnlyWhile(ItemType type, bool (*isOpen)());
    };
    // Points that move a pass on. They come every day, so he is not stopped for them alone.
    struct Points {
        explicit Points(ItemType type);
    };
    KeptGifts() : Section("kept_gifts") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_gifts.items), saved("1", m_gifts.runes); }
    void InitData() override { m_gifts = {}; }
    void Keep(const Gifts& gifts);
    bool Give();  // false: there is nothing to tell

private:
    PackedGifts m_gifts;
};
