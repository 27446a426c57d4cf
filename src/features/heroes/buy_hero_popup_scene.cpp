#include "buy_hero_popup_scene.h"

#include "design/goods/shop_item_data.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(BuyHeroPopupScene)

void BuyHeroPopupScene::OnSet(const std::any& data) {
    const auto* given = std::any_cast<BuyHeroPopupData>(&data);
    if (!given || !given->unlockData) return;
    m_data = *given;
    const ShopUnlockHeroItemData& offer = *m_data.unlockData;
    contentText->Write(m_data.message);
    leftButton->SetActive(offer.CanBuyItem(false));
    priceLb->WritePlain(std::to_string(offer.itemBuyQuantity));
    spentImg->sprite = PictureNames::GetIcon(offer.itemBuyType);
}

void BuyHeroPopupScene::OnLeftButtonClick() {
    Close();
    if (const auto answer = std::exchange(m_data.leftCallback, {})) answer();
}
