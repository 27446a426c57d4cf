#include "buy_hero_popup_scene.h"

#include "base/payment_service.h"
#include "design/goods/shop_item_data.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(BuyHeroPopupScene)

void BuyHeroPopupScene::OnOpenWith(const BuyHeroPopupParams& params) {
    m_onConfirmed = params.onConfirmed;
    m_onMoneyChosen = params.onMoneyChosen;
    const ShopUnlockHeroItemData& offer = *params.offer;
    const int hero = offer.GetGiftItem().id;
    heroName->ShowKey("hero/hero_name" + std::to_string(hero));
    heroRole->ShowKey("hero/hero_tag_" + std::to_string(hero));
    contentText->SetText(params.text);
    heroImage->sprite = PictureNames::HeroLargeIcon(hero);
    gemPriceGo->SetActive(offer.IsForCurrency(false));
    priceLb->SetPlainText(std::to_string(offer.currencyPrice));
    currencyIcon->sprite = PictureNames::GetIcon(offer.currency);
    moneyPriceGo->SetActive(m_onMoneyChosen && offer.IsSoldForMoney() && PaymentService::current);
    moneyPriceLb->SetPlainText(offer.GetLocalPrice());
    vipPointsLb->SetPlainText("+" + std::to_string(int(offer.vipPoint)));
}

void BuyHeroPopupScene::CloseAndRun(std::function<void()>& purchase) {
    Close();
    if (const auto buy = std::exchange(purchase, {})) buy();
}
