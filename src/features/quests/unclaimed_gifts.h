#pragma once
#include "design/goods/packed_gifts.h"
#include "player/section.h"

// Gifts that the player has earned but not claimed in time. They are given on the next visit to the world map.
class UnclaimedGifts : public Section {
public:
    // An item that is useless once its event is over. It is then removed without a message.
    struct ExpiringItem {
        ExpiringItem(ItemType type, bool (*isRunning)());
        static const std::map<ItemType, bool (*)()>& All();
    };
    // An item that is given without a popup, such as the points that a pass brings every day.
    struct UnannouncedItem {
        explicit UnannouncedItem(ItemType type);
    };
    UnclaimedGifts() : Section("kept_gifts") {}
    void DescribeSaved(SavedFields& saved) override { saved("0", m_gifts.items), saved("1", m_gifts.runes); }
    void InitData() override { m_gifts = {}; }
    void Add(const Gifts& gifts);
    bool Deliver();  // returns whether it shows something

private:
    PackedGifts m_gifts;
};
