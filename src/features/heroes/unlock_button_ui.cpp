#include "unlock_button_ui.h"

#include "design/goods/shop_item_data.h"
#include "hero_shop.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"

REGISTER_COMPONENT(UnlockButtonUI)

void UnlockButtonUI::SetData(const HeroItem& hero) {
    const auto offer = HeroShop::OfferOf(hero.id);
    GetNode().SetActive(!hero.IsUnlock() && offer);
    if (!offer) return;
    const bool isOpen = HeroShop::IsOpen(*offer);
    objUnlockCondition->SetActive(!isOpen);
    objSpent->SetActive(isOpen && offer->IsForCurrency(false));
    conditionUnlockLb->Show("map/beat_map_to_unlock", {offer->mapUnlockId + 1});
    priceLb->WritePlain(std::to_string(offer->itemBuyQuantity));
    spentImg->sprite = PictureNames::GetIcon(offer->itemBuyType);
    forMoney->SetActive(offer->CanBuyIAP() && Purchases::CanBuy(*offer));
    moneyLb->WritePlain(offer->GetLocalPrice());
    favourLb->WritePlain("+" + std::to_string(int(offer->vipPoint)));
}

void UnlockButtonUI::OnClickConditionUnlock() { Popups::Tell(conditionUnlockLb->Shown()); }
