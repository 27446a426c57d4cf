#include "unlock_button_ui.h"

#include "design/goods/shop_item_data.h"
#include "hero_shop.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"

REGISTER_COMPONENT(UnlockButtonUI)

void UnlockButtonUI::SetData(const HeroItem& hero) {
    const auto offer = HeroShop::OfferOf(hero.id);
    GetNode().SetActive(!hero.IsUnlocked() && offer);
    if (!offer) return;
    const bool isOpen = HeroShop::IsAvailable(*offer);
    conditionGo->SetActive(!isOpen);
    gemPriceGo->SetActive(isOpen && offer->IsForCurrency(false));
    conditionLb->ShowKey("map/beat_map_to_unlock", {offer->mapUnlockId + 1});
    priceLb->SetPlainText(std::to_string(offer->currencyPrice));
    currencyIcon->sprite = PictureNames::GetIcon(offer->currency);
    moneyPriceGo->SetActive(offer->IsSoldForMoney() && Purchases::CanBuy(*offer));
    moneyPriceLb->SetPlainText(offer->GetLocalPrice());
    vipPointsLb->SetPlainText("+" + std::to_string(int(offer->vipPoint)));
}

void UnlockButtonUI::OnClickConditionUnlock() { Popups::Notify(conditionLb->ShownText()); }
