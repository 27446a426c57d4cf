#pragma once
#include "design/goods/gifts.h"
#include "item_picture.h"
#include "ui/text.h"

// Shows the picture and quantity of a reward; a tap opens its details. If the cell has a description, some rewards,
// such as heroes, levels and maps, are shown as text instead.
class RewardItemUI : public Component {
public:
    Ref<ItemPicture> image;
    Ref<Text> lbQuantity, description;
    FIELDS(Component, image, lbQuantity, description)
    OPERATIONS(Component, Explain)

    void SetData(const BaseItem& item);
    void SetData(const BaseItemData& row) { SetData(BaseItem(row)); }
    void SetData(const Gifts& items);                       // several items are shown as a chest
    void SetData(const std::string& sprite, int quantity);  // any picture
    bool Explain();                                         // tells what the cell shows; false if it shows no item

private:
    void SetItems(Gifts items);
    void ShowPicture(bool isShown);  // false: shows the description instead
    Gifts m_items;                   // empty if the cell shows no item
};
