#include "four_towers_scene.h"

#include "base/payment_service.h"
#include "design/goods/shop_tables.h"
#include "features/offers/offer_button_ui.h"
#include "features/offers/timed_pack.h"
#include "features/shop/shop_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "player/shop/purple_towers.h"
#include "purple_tower_ui.h"
#include "screens/cells.h"
#include "screens/sell_pack.h"

REGISTER_COMPONENT(FourTowersScene)

struct FourTowers : TimedPack {
    static constexpr int kRow = 15, kRequiredMap = 5;
    FourTowers() : TimedPack("08", kRow, kRequiredMap) {}
    static bool IsOpen() { return Profile<FourTowers>().SecondsLeft() > 0 && !Profile<PurpleTowers>().HasAny(); }
};
static const ShopPackRule packRule(FourTowers::kRow, FourTowers::IsOpen, ShopPackRule::OWN_SCREEN);
static const HubHooks::PeriodicRefresh startOffer(91, [] {
    if (PaymentService::current) Profile<FourTowers>().StartTimer();
});
static const OfferButtonUI::TimeSource remainingTime("BuyFourTowerPurpleScene",
                                                     [] { return Profile<FourTowers>().SecondsLeft(); });
static const HubHooks::Button fourTowersButton(32, HubHooks::RIGHT, "WorldMap/FourTowers",
                                               [] { return PaymentService::current && FourTowers::IsOpen(); });

static std::shared_ptr<const ShopItemData> Pack() { return Tables::shopPacks[FourTowers::kRow]; }

std::string FourTowersScene::ExpiredMessage() const { return m_expiry.ExpiredMessage(FourTowers::IsOpen()); }

void FourTowersScene::Refresh() {
    const auto pack = Pack();
    if (!pack) return Close();
    const auto cells = GetCells<PurpleTowerUI>(*towers, *tower, Tables::purpleTowers.All().size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(int(i));
    clock->StartCountdown(Profile<FourTowers>().SecondsLeft());
    price->SetPlainText(pack->GetLocalPrice());
    oldPrice->SetPlainText(pack->GetPreviousLocalPrice());
    vipPoints->SetPlainText(std::to_string(int(pack->vipPoint)));
}

void FourTowersScene::Buy() { SellPack(*this, Pack()); }
