#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

class ShopUnlockHeroItemData;

struct BuyHeroPopupData {
    std::shared_ptr<const ShopUnlockHeroItemData> unlockData;
    std::string message;
    std::function<void()> leftCallback;  // the player has tapped the price
};

// Tells that a hero must be won over first, and what he costs. A tap on the price only answers: whoever asks, buys.
class BuyHeroPopupScene : public Screen {
public:
    Ref<Text> contentText, priceLb;
    Ref<Image> spentImg;
    Ref<Node> leftButton;
    FIELDS(Screen, contentText, priceLb, spentImg, leftButton)
    OPERATIONS(Screen, OnLeftButtonClick)

    void OnSet(const std::any& data) override;
    void OnLeftButtonClick();

private:
    BuyHeroPopupData m_data;
};
