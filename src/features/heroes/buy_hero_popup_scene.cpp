#include "buy_hero_popup_scene.h"

#include "design/goods/shop_item_data.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(BuyHeroPopupScene)

void BuyHeroPopupScene::OnSet(const std::any& data) {
    const auto* given = std::any_cast<BuyHeroPopupData>(&data);
    if (!given || !given->unlockData) return;
    _data = *given;
    const ShopUnlockHeroItemData& offer = *_data.unlockData;
    _contentText->Write(_data.message);
    _leftButton->SetActive(offer.CanBuyItem(false));
    priceLb->WritePlain(std::to_string(offer.ItemBuyQuantity));
    spentImg->sprite = PictureNames::GetIcon(offer.ItemBuyType);
}

void BuyHeroPopupScene::OnLeftButtonClick() {
    Close();
    if (const auto answer = std::exchange(_data.leftCallback, {})) answer();
}
