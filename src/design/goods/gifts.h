#pragma once
#include "base/types/special_item_type.h"
#include "base_item.h"
#include "base_item_data.h"

#include <functional>

class RandomGiftData;
template<class T>
class DesignTable;

// A list of rewards. Items of type SpecialItem and GiftRandom are placeholders, which screens can show before the
// reward is known. Draw replaces them with actual items when the player buys or claims them.
using Gifts = std::vector<std::shared_ptr<BaseItem>>;

// Adds the item exactly as in the row. GiftKind::Add also handles types that depend on the player.
inline void AddGift(Gifts& gifts, const BaseItemData& row) { gifts.push_back(std::make_shared<BaseItem>(row)); }
inline void AddGift(Gifts& gifts, int id, int quantity, ItemType type) {
    gifts.push_back(std::make_shared<BaseItem>(id, quantity, int(type)));
}
bool Contains(const Gifts& gifts, ItemType type);

Gifts Draw(const Gifts& gifts);        // keeps placeholders for items that the player still has to choose
int CountItems(const BaseItem& gift);  // counts the contents of packs, such as 5 for a set of power items
int RuneStarOf(const BaseItem& gift);  // also for placeholders of runes; -1 for other items
// The chances of a random placeholder; null for other items.
std::shared_ptr<const RandomGiftData> FindChances(const BaseItem& gift);

// Registry of functions that turn a row into gifts, for item types that depend on the player, such as "all missing
// heroes". Other types are copied from the row.
class GiftKind {
public:
    using Make = std::function<void(Gifts& gifts, const BaseItemData& row)>;
    GiftKind(ItemType type, Make make);
    static void Add(Gifts& gifts, const BaseItemData& row);
};

// Registry of the placeholders of type SpecialItem, by id.
class SpecialItem {
public:
    struct Kind {
        std::function<void(Gifts& gifts, int quantity)> make = {};
        const DesignTable<RandomGiftData>* chances = nullptr;  // for random gifts, instead of `make`
        bool isChosen = false;                                 // the player chooses; it stays a placeholder until then
        int starsBelowHighest = -1;  // 0: runes with the highest star, 1: with one star less; -1: no runes
        int itemCount = 1;           // the number of items that replace one placeholder
    };
    SpecialItem(SpecialItemType type, Kind kind);
    static const Kind& Get(SpecialItemType type);
    static Gifts Draw(SpecialItemType type, int quantity);
    static int GetRuneStar(SpecialItemType type);  // from 0; -1 if it contains no runes
};

// Registry of item types that a player can own only once. Offers use it to omit what the player owns.
class UniqueItem {
public:
    using IsOwned = std::function<bool(const BaseItemData& row)>;
    UniqueItem(ItemType type, IsOwned isOwned);
    static bool IsAlreadyOwned(const BaseItemData& row);  // always false for other item types
};
