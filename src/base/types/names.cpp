#include "names.h"

#include "item_type.h"

std::string NameOf(ItemType type) {
    constexpr int kHighest = 399;  // leaves room for new values
    return type == ItemType::None ? "None" : NameInRange<ItemType, kHighest>(type);
}
