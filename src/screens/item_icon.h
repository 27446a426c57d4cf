#pragma once
#include "base/types/item_type.h"

#include <map>
#include <string>

// Registers the icon of an item type. Each feature does this in its own source file:
//     static const ItemIcon candy(ItemType::HALLOWEEN_CANDY, "Icons/items/candy");
class ItemIcon {
public:
    ItemIcon(ItemType type, std::string sprite) { All()[type] = std::move(sprite); }
    static const std::string* Find(ItemType type) {  // null if no icon is registered
        const auto found = All().find(type);
        return found == All().end() ? nullptr : &found->second;
    }

private:
    static std::map<ItemType, std::string>& All() {
        static std::map<ItemType, std::string> all;
        return all;
    }
};
