#include "buy_hero_popup_scene.h"

#include "base/store.h"
#include "design/goods/shop_item_data.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(BuyHeroPopupScene)

void BuyHeroPopupScene::OnSet(const HeroPrice& price) {
    m_onTapped = price.onTapped;
    const ShopUnlockHeroItemData& offer = *price.offer;
    const int hero = offer.GetGiftItem().id;
    heroName->Show("hero/hero_name" + std::to_string(hero));
    heroRole->Show("hero/hero_tag_" + std::to_string(hero));
    contentText->Write(price.text);
    face->sprite = PictureNames::HeroLargeIcon(hero);
    forGems->SetActive(offer.IsForCurrency(false));
    priceLb->WritePlain(std::to_string(offer.itemBuyQuantity));
    spentImg->sprite = PictureNames::GetIcon(offer.itemBuyType);
    forMoney->SetActive(price.isForMoneyToo && offer.CanBuyIAP() && Store::current);
    moneyLb->WritePlain(offer.GetLocalPrice());
    favourLb->WritePlain("+" + std::to_string(int(offer.vipPoint)));
}

void BuyHeroPopupScene::Answer() {
    Close();
    if (const auto answer = std::exchange(m_onTapped, {})) answer();
}
