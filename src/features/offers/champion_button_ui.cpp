#include "champion_button_ui.h"

#include "base/payment_service.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/shop/champion_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "sale_bundle_scene.h"

REGISTER_COMPONENT(ChampionButtonUI)

static const HubHooks::Button championPackButton(33, HubHooks::RIGHT, "WorldMap/ChampionPack", [] {
    return PaymentService::current && Profile<ChampionPacks>().FindOffer();
});

void ChampionButtonUI::OnEnable() {
    HubButtonUI::OnEnable();
    const int64_t left = Profile<ChampionPacks>().SecondsLeft();
    clock->GetNode().Parent()->SetActive(left > 0);
    if (left == 0) return;
    clock->onFinished.Set<&ChampionButtonUI::Hide>(this);
    clock->StartCountdown(left);
}

ScreenTarget ChampionButtonUI::Target() const {
    const auto pack = Profile<ChampionPacks>().FindOffer();
    if (!pack) return scene;
    static constexpr const char* scenes[] = {"ShopSalebundleNotHeroScene", "ShopSalebundleScene",
                                             "ShopSalebundleMultiHeroScene"};
    return SaleBundleParams{pack->id, scenes[std::min<size_t>(pack->GetHeroes().size(), 2)]};
}
