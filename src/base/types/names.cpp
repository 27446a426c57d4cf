#include "names.h"

#include "item_type.h"

std::string NameOf(ItemType type) {
    return type == ItemType::None ? "None" : NameInRange<ItemType, int(ItemType::RemoveAd)>(type);
}
