#include "hero_choice_scene.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/store.h"
#include "design/base_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "player/base_user.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "player/shop/shop_data.h"
#include "screens/popups.h"

REGISTER_COMPONENT(HeroChoiceScene)

static std::shared_ptr<const SaleBundleItemData> Pack() {
    constexpr int kSpecial = 13;
    return BaseData::Instance().GetLocalData<SaleBundleItemData>(LocalDataType::ShopSaleBundle, kSpecial);
}
static int Places(const SaleBundleItemData& pack) {
    const auto places = pack.FindIndexByType(ItemType::CarnivalHeroSelected);
    return places.empty() ? 0 : pack.GetItem(places[0])->quantity;
}

static int64_t Now() { return GameClock::Instance().NowInSeconds(); }
static const HubHooks::Day reopen(92, [] {
    ShopData& shop = Profile<ShopData>();
    if (shop.CheckCanReOpenSpecialBundleTime())
        shop.SetTimeEndSpecialBundle(Now() + 2 * BuildSettings::Instance().timeOfDaySeconds);
});
static const OfferButtonUI::Clock left("ShopSalebundleSpecialScene",
                                       [] { return Profile<ShopData>().SpecialBundleEnd() - Now(); });
static const HubHooks::Button button(35, HubHooks::RIGHT, "WorldMap/HeroChoice",
                                     [] { return Store::current && Profile<ShopData>().CheckOpenSpecialBundle(); });

// A place that stands empty cannot be given, so nobody pays for it.
static const GiftKind chosen(ItemType::CarnivalHeroSelected,
                             [](Gifts& gifts, const BaseItemData& row, const ShopItemData*) {
                                 const auto& heroes = Profile<ShopData>().HeroIdSelectedSpecial();
                                 const bool isChosen = int(heroes.size()) == row.quantity;
                                 if (!isChosen) AddGift(gifts, row);
                                 else
                                     for (const int hero : heroes) AddGift(gifts, hero, 1, ItemType::Hero);
                             });

void HeroChoiceScene::OnSet(const std::any&) {
    const auto pack = Pack();
    if (!pack) return Close();
    SelectItemData choice{.numberLimit = Places(*pack), .dataSelect = {}, .onSelected = {}, .isEachOnce = true};
    for (const HeroItem* hero : Profile<Progress>().GetListHeroNotUnlock())
        AddGift(choice.dataSelect, hero->id, 1, ItemType::Hero);
    price->WritePlain(pack->GetLocalPrice());
    ChoiceScene::OnSet(choice);
}

std::string HeroChoiceScene::Details(int) const {
    return Phrases::GetText("shop/salebundle_condition_13", {m_data.numberLimit});
}

void HeroChoiceScene::Buy() {
    const auto pack = Pack();
    if (!pack || !Purchases::CanBuy(*pack)) return Popups::ShowNotifyPopup(Phrases::GetText("popup/unavailable_pack"));
    std::vector<int> heroes;
    for (const auto& hero : Chosen()) heroes.push_back(hero->id);
    ShopData& shop = Profile<ShopData>();
    shop.SetHeroIdSelectedSpecialbundle(heroes);
    shop.SaveData();
    Purchases::Buy(pack, WhileAlive(this, [this](bool isBought, const Gifts& got) {
                       if (!isBought) return;
                       Close();
                       Popups::ShowGiftPopup(got);
                   }));
}
