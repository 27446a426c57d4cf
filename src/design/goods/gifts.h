#pragma once
#include "base/types/special_item_type.h"
#include "base_item.h"
#include "base_item_data.h"

#include <functional>

class ShopItemData;

// What a player gets, each thing an item of its own.
using Gifts = std::vector<std::shared_ptr<BaseItem>>;

// A plain copy of what a row names.
inline void AddGift(Gifts& gifts, const BaseItemData& row) { gifts.push_back(std::make_shared<BaseItem>(row)); }
inline void AddGift(Gifts& gifts, int id, int quantity, ItemType type) {
    gifts.push_back(std::make_shared<BaseItem>(id, quantity, int(type)));
}
bool Contains(const Gifts& gifts, ItemType type);

// Adds what a row stands for: drawn runes, the heroes whom the player lacks. `bundle` is the offer that holds the row,
// or none. What registers no way of its own is copied.
class GiftKind {
public:
    using Make = std::function<void(Gifts& gifts, const BaseItemData& row, const ShopItemData* bundle)>;
    GiftKind(ItemType type, Make make);
    static void Add(Gifts& gifts, const BaseItemData& row, const ShopItemData* bundle = nullptr);
    // Only the listed kinds; all others are copied.
    static void Add(Gifts& gifts, const BaseItemData& row, std::initializer_list<ItemType> kinds,
                    const ShopItemData* bundle = nullptr);
};

// The same for rewards of the type SpecialItem, by their id. What the player chooses himself stays a SpecialItem until
// he has; who keeps his choice registers the kind and adds what he chose.
class SpecialItem {
public:
    using Make = std::function<void(Gifts& gifts, int quantity, const ShopItemData* bundle)>;
    SpecialItem(SpecialItemType type, Make make);
    static Gifts GetGifts(SpecialItemType type, int quantity, const ShopItemData* bundle = nullptr);
    static int GetStarRune(SpecialItemType type);  // of the runes that it stands for, from 0
};

// A thing that players do not have yet, for offers that leave out the rest.
class OwnedKind {
public:
    using IsOwned = std::function<bool(const BaseItemData& row)>;
    OwnedKind(ItemType type, IsOwned isOwned);
    static bool Check(const BaseItemData& row);  // false for what can be had many times
};
