#include "hero_choice_scene.h"

#include "base/store.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "hero_choice.h"
#include "offer_button_ui.h"
#include "player/can_use.h"
#include "player/progress.h"
#include "player/shop/chosen_goods.h"
#include "screens/sell_on.h"

REGISTER_COMPONENT(HeroChoiceScene)

static int Places(const SaleBundleItemData& pack) {
    const auto places = pack.FindIndexByType(ItemType::CarnivalHeroSelected);
    return places.empty() ? 0 : pack.GetItem(places[0])->quantity;
}

static const OfferButtonUI::Clock left("ShopSalebundleSpecialScene",
                                       [] { return Profile<HeroChoice>().SecondsLeft(); });
static const HubHooks::Button heroChoiceButton(35, HubHooks::RIGHT, "WorldMap/HeroChoice",
                                               [] { return Store::current && Profile<HeroChoice>().IsOpen(); });

// A place that stands empty cannot be given, so nobody pays for it.
static const GiftKind chosen(ItemType::CarnivalHeroSelected, [](Gifts& gifts, const BaseItemData& row) {
    const auto& heroes = Profile<ChosenGoods>().heroes;
    const bool isChosen = int(heroes.size()) == row.quantity;
    if (!isChosen) AddGift(gifts, row);
    else
        for (const int hero : heroes) AddGift(gifts, hero, 1, ItemType::Hero);
});

std::string HeroChoiceScene::Ended() const { return m_end.Word(Profile<HeroChoice>().IsOpen()); }

void HeroChoiceScene::OnOpen() {
    const auto pack = HeroChoice::Pack();
    if (!pack) return Close();
    ItemChoice choice{.count = Places(*pack), .isEachOnce = true};
    for (const HeroItem* hero : Profile<Progress>().GetListHeroNotUnlock())
        AddGift(choice.items, hero->id, 1, ItemType::Hero);
    price->WritePlain(pack->GetLocalPrice());
    Gifts others;
    for (const auto& item : pack->itemList)
        if (item->ItemType() != ItemType::CarnivalHeroSelected) AddGift(others, *item);
    if (const auto points = pack->GetVipPoint()) others.push_back(points);
    gifts->SetData(others);
    OnSet(choice);
}

std::string HeroChoiceScene::Details(int) const {
    return Phrases::GetText("shop/salebundle_condition_13", {m_choice.count});
}

void HeroChoiceScene::Buy() {
    if (!CanUseAll(Chosen())) return OnOpen();  // one of them has joined him meanwhile
    ChosenGoods& chosen = Profile<ChosenGoods>();
    chosen.heroes.clear();
    for (const auto& hero : Chosen()) chosen.heroes.push_back(hero->id);
    chosen.SaveSoon();
    SellOn(*this, HeroChoice::Pack());
}
