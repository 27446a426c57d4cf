#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

class ShopUnlockHeroItemData;

struct HeroPrice {
    std::shared_ptr<const ShopUnlockHeroItemData> offer;
    std::string text;
    std::function<void()> onTapped;
    bool isForMoneyToo = false;
    static constexpr const char* scene = "BuyHeroPopupScene";
};

// Tells that a hero must be won over first, and what he costs. A tap on a price only answers: whoever asks, buys.
class BuyHeroPopupScene : public ScreenOf<HeroPrice> {
public:
    Ref<Text> heroName, heroRole, contentText, priceLb, moneyLb, favourLb;
    Ref<Image> spentImg, face;
    Ref<Node> forGems, forMoney;
    FIELDS(Screen, heroName, heroRole, contentText, priceLb, moneyLb, favourLb, spentImg, face, forGems, forMoney)
    OPERATIONS(Screen, Answer)

    void OnSet(const HeroPrice& price) override;
    void Answer();

private:
    std::function<void()> m_onTapped;
};
