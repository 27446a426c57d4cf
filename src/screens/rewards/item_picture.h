#pragma once
#include "design/goods/base_item.h"
#include "ui/image.h"

// The picture of an item. Heroes wear their selected skin, runes show their stars. If the object itself has an Image,
// it becomes a frame in the colour of the item's rarity.
class ItemPicture : public Component {
public:
    Ref<Image> icon, rim;  // rim may be null
    FIELDS(Component, icon, rim)
    void Show(const BaseItem& item);
    void Show(const std::string& sprite);
};
