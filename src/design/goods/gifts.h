#pragma once
#include "base/types/special_item_type.h"
#include "base_item.h"
#include "base_item_data.h"

#include <functional>

class RandomGiftData;
template<class T>
class DesignTable;

// What a player gets, each thing an item of its own. Some are promises, SpecialItem and GiftRandom: they say the same
// however often they are shown, and Draw makes things of them when they are bought or taken.
using Gifts = std::vector<std::shared_ptr<BaseItem>>;

// A plain copy of what a row names.
inline void AddGift(Gifts& gifts, const BaseItemData& row) { gifts.push_back(std::make_shared<BaseItem>(row)); }
inline void AddGift(Gifts& gifts, int id, int quantity, ItemType type) {
    gifts.push_back(std::make_shared<BaseItem>(id, quantity, int(type)));
}
bool Contains(const Gifts& gifts, ItemType type);

Gifts Draw(const Gifts& gifts);        // what the player chooses himself stays until he has
int CountItems(const BaseItem& gift);  // a set of power items is five
int RuneStarOf(const BaseItem& gift);  // of a rune, or of those that are promised; below 0 for other things
// The table that a promise is drawn from, or none.
std::shared_ptr<const RandomGiftData> FindChances(const BaseItem& gift);

// Adds what a row promises this player, such as the heroes whom he lacks. What registers no way of its own is copied.
class GiftKind {
public:
    using Make = std::function<void(Gifts& gifts, const BaseItemData& row)>;
    GiftKind(ItemType type, Make make);
    static void Add(Gifts& gifts, const BaseItemData& row);
};

// All kinds of rewards of the type SpecialItem, by their id.
class SpecialItem {
public:
    struct Kind {
        std::function<void(Gifts& gifts, int quantity)> make = {};
        const DesignTable<RandomGiftData>* chances = nullptr;  // that it is drawn from, in place of `make`
        bool isChosen = false;                                 // by the player: it stays a SpecialItem until he has
        int starsBelowHighest = -1;  // the rank of its runes, from the highest down; -1: it has none
        int itemCount = 1;           // in each
    };
    SpecialItem(SpecialItemType type, Kind kind);
    static const Kind& Get(SpecialItemType type);
    static Gifts Draw(SpecialItemType type, int quantity);
    static int GetRuneStar(SpecialItemType type);  // from 0; -1 for other things
};

// A thing that a player can have only once, for offers that leave out what he has.
class UniqueItem {
public:
    using IsOwned = std::function<bool(const BaseItemData& row)>;
    UniqueItem(ItemType type, IsOwned isOwned);
    static bool IsAlreadyOwned(const BaseItemData& row);  // false for what can be had many times
};
