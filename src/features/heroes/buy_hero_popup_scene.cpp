#include "buy_hero_popup_scene.h"

#include "design/goods/shop_item_data.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(BuyHeroPopupScene)

void BuyHeroPopupScene::OnSet(const HeroPrice& price) {
    m_onTapped = price.onTapped;
    const ShopUnlockHeroItemData& offer = *price.offer;
    contentText->Write(price.text);
    face->sprite = PictureNames::HeroLargeIcon(offer.GetGiftItem().id);
    leftButton->SetActive(offer.CanBuyItem(false));
    priceLb->WritePlain(std::to_string(offer.itemBuyQuantity));
    spentImg->sprite = PictureNames::GetIcon(offer.itemBuyType);
}

void BuyHeroPopupScene::OnLeftButtonClick() {
    Close();
    if (const auto answer = std::exchange(m_onTapped, {})) answer();
}
