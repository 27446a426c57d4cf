#include "shop_scene.h"

#include "design/goods/vip_service.h"
#include "features/runes/rune_chests.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/base_user.h"
#include "player/money.h"
#include "player/shop/purchases.h"
#include "player/shop/violet_towers.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "shop_bundles.h"

REGISTER_COMPONENT(ShopScene)

static const HubHooks::Button button(20, HubHooks::ROOMS, "WorldMap/Shop");
static const HubHooks::Badge news(30, BadgeType::Shop, [] {
    return RuneChests::IsFree(RuneChests::ONE) + Profile<VioletTowers>().CanPayForOne() +
           Profile<DailyBundles>().HasFreeOne() + Profile<WeeklyBundles>().HasFreeOne();
});

static struct Delivery : Engine::Tracked {
    Delivery() { Purchases::Arrived.Add<&Delivery::Show>(this); }
    void Show(const Gifts& gifts) { Popups::ShowGifts(gifts); }
} delivery;

void ShopScene::OnSet(const ShopVisit& visit) {
    const auto place = std::ranges::find(tabs, visit.tab);
    s_lastPlace = place == tabs.end() ? 0 : int(place - tabs.begin());
    OnOpen();
}

void ShopScene::OnOpen() {
    Profile<AdsData>().RefreshTimeAncientCoin();
    tabbar->Choose(s_lastPlace);
    ShowTab(s_lastPlace);
}

void ShopScene::ShowTab(int place) {
    if (size_t(place) >= tabs.size()) return;
    m_place = place;
    const ShopTab tab = ShopTab(tabs[size_t(place)]);
    coins->SetActive(tab == ShopTab::ANCIENT_COINS);
    stars->SetActive(tab == ShopTab::TOWERS);
    keys->SetActive(tab == ShopTab::RUNES);
    gems->SetActive(tab != ShopTab::RUNES);
    crystals->SetActive(tab != ShopTab::ANCIENT_COINS && tab != ShopTab::TOWERS);
    const Rows<ShopItemData> goods = GoodsOn(tab);
    const auto shown = Cells<GoodsCardUI>(*shelves[size_t(place)], *cards[size_t(place)], goods.size());
    for (size_t i = 0; i < shown.size(); ++i) {
        shown[i]->Show(tab, goods[i]);
        shown[i]->changed.Clear();
        shown[i]->changed.Add<&ShopScene::Refresh>(this);
    }
    ShowVip();
}

void ShopScene::ShowVip() {
    const Money& money = Profile<Money>();
    const float target = VipService::GetVipPoint(money.VipCurrent() + 1);
    vipBar->Set(target > 0 ? money.VipPoint() / target : 1, true);
    vipProgress->WritePlain(std::to_string(int(money.VipPoint())) + "/" + std::to_string(int(target)));
    vipMedal->sprite = "UI/offers/vip_" + std::to_string(std::clamp(int(money.VipCurrent()), 0, 8));
}
