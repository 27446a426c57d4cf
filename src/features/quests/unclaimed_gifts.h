#pragma once
#include "design/goods/packed_gifts.h"
#include "player/section.h"

// What the player has earned and not fetched when its time was over. He gets it on the world map.
class UnclaimedGifts : public Section {
public:
    // Things that have melted when their event is over: nobody hears of them then.
    struct ExpiringItem {
        ExpiringItem(ItemType type, bool (*isOpen)());
    };
    // Points that move a pass on. They come every day, so he is not stopped for them alone.
    struct UnannouncedItem {
        explicit UnannouncedItem(ItemType type);
    };
    UnclaimedGifts() : Section("kept_gifts") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_gifts.items), saved("1", m_gifts.runes); }
    void InitData() override { m_gifts = {}; }
    void Add(const Gifts& gifts);
    bool Deliver();  // false: there is nothing to tell

private:
    PackedGifts m_gifts;
};
