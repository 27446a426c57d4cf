#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/text.h"

class ShopUnlockHeroItemData;

struct BuyHeroPopupParams {
    std::shared_ptr<const ShopUnlockHeroItemData> offer;
    std::string text;
    std::function<void()> onConfirmed;         // buys the hero with gems or another currency
    std::function<void()> onMoneyChosen = {};  // buys the hero for money; without it, only the other price is shown
    static constexpr const char* scene = "BuyHeroPopupScene";
};

// Asks whether to buy a hero, and shows the prices. A tap on a price only calls its function, which makes the purchase.
class BuyHeroPopupScene : public ScreenWithData<BuyHeroPopupParams> {
public:
    Ref<Text> heroName, heroRole, contentText, priceLb, moneyPriceLb, vipPointsLb;
    Ref<Image> currencyIcon, heroImage;
    Ref<Node> gemPriceGo, moneyPriceGo;
    FIELDS(Screen, heroName, heroRole, contentText, priceLb, moneyPriceLb, vipPointsLb, currencyIcon, heroImage,
           gemPriceGo, moneyPriceGo)
    OPERATIONS(Screen, Confirm, ChooseMoney)

    void OnOpenWith(const BuyHeroPopupParams& params) override;
    void Confirm() { CloseAndRun(m_onConfirmed); }
    void ChooseMoney() { CloseAndRun(m_onMoneyChosen); }

private:
    void CloseAndRun(std::function<void()>& purchase);
    std::function<void()> m_onConfirmed, m_onMoneyChosen;
};
