#include "hero_choice_scene.h"

#include "base/payment_service.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "hero_choice_offer.h"
#include "offer_button_ui.h"
#include "player/can_acquire.h"
#include "player/progress.h"
#include "player/shop/chosen_goods.h"
#include "screens/sell_pack.h"

REGISTER_COMPONENT(HeroChoiceScene)

static int CountHeroSlots(const SaleBundleItemData& pack) {
    const auto choices = pack.ItemsOfType(ItemType::CarnivalHeroSelected);
    return choices.empty() ? 0 : choices[0]->quantity;
}

static const OfferButtonUI::TimeSource remainingTime("ShopSalebundleSpecialScene",
                                                     [] { return Profile<HeroChoiceOffer>().SecondsLeft(); });
static const HubHooks::Button heroChoiceButton(35, HubHooks::RIGHT, "WorldMap/HeroChoice", [] {
    return PaymentService::current && Profile<HeroChoiceOffer>().IsOpen();
});

// Until all heroes are chosen, the pack contains a placeholder, which cannot be given. So the pack cannot be bought.
static const GiftKind chosenHeroes(ItemType::CarnivalHeroSelected, [](Gifts& gifts, const BaseItemData& row) {
    const auto& heroes = Profile<ChosenGoods>().heroes;
    const bool isChosen = int(heroes.size()) == row.quantity;
    if (!isChosen) AddGift(gifts, row);
    else
        for (const int hero : heroes) AddGift(gifts, hero, 1, ItemType::Hero);
});

std::string HeroChoiceScene::ExpiredMessage() const {
    return m_expiry.ExpiredMessage(Profile<HeroChoiceOffer>().IsOpen());
}

void HeroChoiceScene::OnOpen() {
    const auto pack = HeroChoiceOffer::Pack();
    if (!pack) return Close();
    ItemChoice choice{.count = CountHeroSlots(*pack), .isEachOnce = true, .price = pack->GetLocalPrice()};
    choice.text = Phrases::GetText("shop/salebundle_condition_13", {choice.count});
    for (const HeroItem* hero : Profile<Progress>().GetHeroesForSale())
        AddGift(choice.items, hero->id, 1, ItemType::Hero);
    for (const auto& item : pack->itemList)
        if (item->ItemType() != ItemType::CarnivalHeroSelected) AddGift(choice.others, *item);
    if (const auto points = pack->GetVipPoint()) choice.others.push_back(points);
    OnOpenWith(choice);
}

void HeroChoiceScene::Buy() {
    if (!CanAcquireAll(ChosenItems())) return OnOpen();  // a chosen hero was unlocked meanwhile
    ChosenGoods& chosen = Profile<ChosenGoods>();
    chosen.heroes.clear();
    for (const auto& hero : ChosenItems()) chosen.heroes.push_back(hero->id);
    chosen.SaveSoon();
    SellPack(*this, HeroChoiceOffer::Pack());
}
