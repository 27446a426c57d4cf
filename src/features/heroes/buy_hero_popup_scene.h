#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

class ShopUnlockHeroItemData;

struct HeroPrice {
    std::shared_ptr<const ShopUnlockHeroItemData> offer;
    std::string text;
    std::function<void()> onTapped;
    static constexpr const char* scene = "BuyHeroPopupScene";
};

// Tells that a hero must be won over first, and what he costs. A tap on the price only answers: whoever asks, buys.
class BuyHeroPopupScene : public ScreenOf<HeroPrice> {
public:
    Ref<Text> heroName, heroRole, contentText, priceLb;
    Ref<Image> spentImg, face;
    Ref<Node> leftButton;
    FIELDS(Screen, heroName, heroRole, contentText, priceLb, spentImg, face, leftButton)
    OPERATIONS(Screen, OnLeftButtonClick)

    void OnSet(const HeroPrice& price) override;
    void OnLeftButtonClick();

private:
    std::function<void()> m_onTapped;
};
