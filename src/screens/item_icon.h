#pragma once
#include "base/types/item_type.h"

#include <map>
#include <string>

// What a feature's own things look like. It says so in its own source file:
//     static const ItemIcon candy(ItemType::HALLOWEEN_CANDY, "Icons/items/candy");
class ItemIcon {
public:
    ItemIcon(ItemType type, std::string sprite) { All()[type] = std::move(sprite); }
    static const std::string* Find(ItemType type) {  // none for what has no such picture
        const auto found = All().find(type);
        return found == All().end() ? nullptr : &found->second;
    }

private:
    static std::map<ItemType, std::string>& All() {
        static std::map<ItemType, std::string> all;
        return all;
    }
};
