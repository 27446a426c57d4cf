#include "sale_bundle_scene.h"

#include "base/store.h"
#include "design/goods/shop_tables.h"
#include "features/shop/shop_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/cells.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "timed_pack.h"

REGISTER_COMPONENT(PackConditionUI)
REGISTER_COMPONENT(SaleBundleScene)

// The first pack that a new player sees, for those who lack its hero.
struct BeginPack : TimedPack {
    static constexpr int kRow = 0, kRequiredMap = 2, kHero = 3;
    BeginPack() : TimedPack("014", kRow, kRequiredMap) {}
    static bool IsOpen() {
        return Profile<BeginPack>().SecondsLeft() > 0 && !Profile<Progress>().CheckUnlockHero(kHero);
    }
};
static const ShopPack inShop(BeginPack::kRow, BeginPack::IsOpen);
static const HubHooks::Day begin(90, [] { Profile<BeginPack>().Begin(); });
static const OfferButtonUI::Clock left("ShopSalebundleScene", [] { return Profile<BeginPack>().SecondsLeft(); });
static const HubHooks::Button onMap(30, HubHooks::RIGHT, "WorldMap/BeginPack",
                                    [] { return Store::current && BeginPack::IsOpen(); });

void SaleBundleScene::OnSet(const PackOffer& pack) {
    m_pack = Tables::shopPacks[pack.row];
    if (!m_pack) return Close();
    title->Show("shop/salebundle_name" + std::to_string(m_pack->id));
    Gifts others;
    bool hasHero = false;
    for (const auto& gift : m_pack->GetGifts())
        if (gift->ItemType() == ItemType::Hero && !std::exchange(hasHero, true)) {
            hero->sprite = PictureNames::HeroLargeIcon(gift->id);
            heroName->Show("hero/hero_name" + std::to_string(gift->id));
        } else others.push_back(gift);
    gifts->SetData(others);

    auto shown = m_pack->conditions;
    std::erase_if(shown, [](const auto& one) { return one->GetConditionDetails().empty(); });
    const auto cells = Cells<PackConditionUI>(*conditions, *condition, shown.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->check->SetActive(shown[i]->IsPassCondition());
        cells[i]->details->Write(shown[i]->GetConditionDetails());
    }
    price->WritePlain(m_pack->GetLocalPrice());
    favour->WritePlain(std::to_string(int(m_pack->vipPoint)));
    buy->interactable = Purchases::CanBuy(*m_pack);
}

void SaleBundleScene::Buy() {
    Purchases::Buy(m_pack, WhileAlive(this, [this](bool isBought, const Gifts& got) {
                       if (!isBought) return;
                       Close();
                       Popups::ShowGifts(got);
                   }));
}
