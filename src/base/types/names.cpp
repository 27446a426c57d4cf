#include "names.h"

#include "item_type.h"
#include "local_data_type.h"

std::string NameOf(ItemType type) {
    return type == ItemType::None ? "None" : NameInRange<ItemType, int(ItemType::RemoveAd)>(type);
}

std::string NameOf(LocalDataType type) {
    return NameInRange<LocalDataType, int(LocalDataType::REMOVE_AD_BUNDLE)>(type);
}
