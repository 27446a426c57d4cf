#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

class ShopUnlockHeroItemData;

struct BuyHeroPopupParams {
    std::shared_ptr<const ShopUnlockHeroItemData> offer;
    std::string text;
    std::function<void()> onConfirmed;
    bool canPayMoney = false;
    static constexpr const char* scene = "BuyHeroPopupScene";
};

// Asks whether to buy a hero, and shows the prices. A tap on a price only calls onConfirmed, which makes the purchase.
class BuyHeroPopupScene : public ScreenWithData<BuyHeroPopupParams> {
public:
    Ref<Text> heroName, heroRole, contentText, priceLb, moneyPriceLb, vipPointsLb;
    Ref<Image> currencyIcon, heroImage;
    Ref<Node> gemPriceGo, moneyPriceGo;
    FIELDS(Screen, heroName, heroRole, contentText, priceLb, moneyPriceLb, vipPointsLb, currencyIcon, heroImage,
           gemPriceGo, moneyPriceGo)
    OPERATIONS(Screen, Confirm)

    void OnOpenWith(const BuyHeroPopupParams& params) override;
    void Confirm();

private:
    std::function<void()> m_onConfirmed;
};
