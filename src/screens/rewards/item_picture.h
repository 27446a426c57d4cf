#pragma once
#include "design/goods/base_item.h"
#include "ui/image.h"

// What a thing looks like: heroes as the player has dressed them, runes with their star. The picture of its own object,
// if it has one, becomes a frame that is the finer the rarer the thing is.
class ItemPicture : public Component {
public:
    Ref<Image> icon, rim;  // rim may be absent
    FIELDS(Component, icon, rim)
    void Show(const BaseItem& item);
    void Show(const std::string& sprite);
};
