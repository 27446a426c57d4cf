#pragma once
#include "battle/items/power_item.h"
#include "screens/screen_part.h"
#include "ui/image.h"
#include "ui/text.h"

class ShopItemData;

// A power item on the bar: its stock, its cooldown, and the price of one more.
class ItemButton : public Component, public ScreenPart {
public:
    Ref<PowerItem> myItem;
    Ref<Image> myImage, mask;
    Ref<Text> quantity, labelPrice;
    Ref<Text> cooldownLb;  // only in test builds
    Ref<Node> imgLock, selectedImage, buyBtn;
    FIELDS(Component, myItem, myImage, mask, quantity, labelPrice, cooldownLb, imgLock, selectedImage, buyBtn)
    OPERATIONS(Component, OnPressed, OnClickBtnBuy)

    void Init();
    void Refresh() override;
    void OnPressed();
    void OnClickBtnBuy();
    void ShowUsed();

protected:
    void OnUpdate() override;

private:
    std::shared_ptr<const ShopItemData> m_itemShop;
    int m_priceCrystal = 0;
};
