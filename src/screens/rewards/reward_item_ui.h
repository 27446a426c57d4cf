#pragma once
#include "design/goods/gifts.h"
#include "item_picture.h"
#include "ui/text.h"

// One reward: its picture and how many, and what it is when it is tapped. A cell with a description tells in words what
// is no thing to hold, such as a level or a map.
class RewardItemUI : public Component {
public:
    Ref<ItemPicture> image;
    Ref<Text> lbQuantity, description;
    FIELDS(Component, image, lbQuantity, description)
    OPERATIONS(Component, Explain)

    void SetData(const BaseItem& item);
    void SetData(const BaseItemData& row) { SetData(BaseItem(row)); }
    void SetData(const Gifts& items);                       // several are shown as a surprise
    void SetData(const std::string& sprite, int quantity);  // a picture of the caller's choice
    bool Explain();                                         // false for a picture of the caller's choice

private:
    void SetItem(std::shared_ptr<BaseItem> item);
    void ShowPicture(bool isDisplay);  // else the description
    std::shared_ptr<BaseItem> m_item;  // none for a picture of the caller's choice
};
