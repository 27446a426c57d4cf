#include "shop_scene.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/payment_service.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "features/sales/notices/crystal_sales.h"
#include "features/worldmap/hub_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/cells.h"
#include "screens/centre_row.h"
#include "screens/picture_names.h"
#include "screens/popups.h"

REGISTER_COMPONENT(ShopScene)

static const HubHooks::Button shopButton(20, HubHooks::BOTTOM, "WorldMap/Shop");
static const HubHooks::PeriodicRefresh newWeek(10, [] {
    if (GameClock::Instance().IsSynced()) Profile<AdsData>().RefreshAncientCoinAd();
});
// Shows the number of a tab's free goods on the tab and on the shop's map button.
struct TabBadges {
    TabBadges(BadgeType tab, int (*count)()) : tabBadge(tab, count), shopBadge(BadgeType::Shop, count) {}
    HubHooks::Badge tabBadge, shopBadge;
};
static const TabBadges badges[] = {
    {BadgeType::AdsRewardVideoGem, [] { return CountFreeOn(ShopTab::GEMS); }},
    {BadgeType::AdsRewardVideoCrystal, [] { return CountFreeOn(ShopTab::CRYSTALS); }},
    {BadgeType::ShopDailyBundle, [] { return CountFreeOn(ShopTab::DAILY); }},
    {BadgeType::ShopWeeklyBundle, [] { return CountFreeOn(ShopTab::WEEKLY); }},
    {BadgeType::AdsRewardAncientCoin, [] { return CountFreeOn(ShopTab::ANCIENT_COINS); }},
    {BadgeType::UnlockNewTowerPurple, [] { return CountFreeOn(ShopTab::TOWERS); }}};

void ShopScene::OnOpenWith(const ShopSceneParams& params) {
    const auto tab = std::ranges::find(tabs, params.tab);
    s_lastTabIndex = tab == tabs.end() ? 0 : int(tab - tabs.begin());
    OnOpen();
}

void ShopScene::OnOpen() {
    HubButtonUI::SetSeen(ShopSceneParams::scene);
    tabbar->Select(s_lastTabIndex);
}

// Hides tabs without goods. Opens the first tab if a purchase has emptied the current one.
void ShopScene::HideEmptyTabs() {
    const auto& toggles = tabbar->GetNode().Children();
    for (size_t i = 0; i < tabs.size(); ++i)
        toggles[i]->SetActive(ShopTab(tabs[i]) == ShopTab::RUNES || !GoodsOn(ShopTab(tabs[i])).empty());
    if (!toggles[size_t(m_tabIndex)]->IsActiveSelf()) tabbar->Select(0);
}

void ShopScene::ShowTab(int index) {
    if (size_t(index) >= tabs.size()) return;
    s_lastTabIndex = m_tabIndex = index;
    HideEmptyTabs();
    if (m_tabIndex != index) return;  // HideEmptyTabs has opened another tab
    const ShopTab tab = ShopTab(tabs[size_t(index)]);
    coins->SetActive(tab == ShopTab::ANCIENT_COINS);
    stars->SetActive(tab == ShopTab::TOWERS);
    keys->SetActive(tab == ShopTab::RUNES);
    const bool hasOwnCurrency = coins->IsActiveSelf() || stars->IsActiveSelf();
    gems->SetActive(!hasOwnCurrency && tab != ShopTab::RUNES);
    crystals->SetActive(!hasOwnCurrency);
    crystalSaleGo->SetActive(PaymentService::current &&
                             (Profile<CheaperCrystalsData>().IsOpen() || Profile<MoreCrystalsData>().IsOpen()));
    const Rows<ShopItemData> goods = GoodsOn(tab);
    const auto shown = GetCells<GoodsCardUI>(*cardLists[size_t(index)], *cardTemplates[size_t(index)], goods.size());
    for (size_t i = 0; i < shown.size(); ++i) shown[i]->Show(tab, goods[i]);
    if (const auto* row = cardLists[size_t(index)]->GetInParents<ScrollView>())
        CentreRow(*row, *cardLists[size_t(index)]);
    ShowVip();
    HubHooks::UpdateBadges();
}

void ShopScene::Explain() {
    const bool isCoins = ShopTab(tabs[size_t(m_tabIndex)]) == ShopTab::ANCIENT_COINS;
    Popups::ShowMessage(Phrases::GetText(isCoins ? "shop/shop_ancient_description" : "shop/shop_tower_description"));
}

void ShopScene::ShowVip() {
    const Money& money = Profile<Money>();
    const float target = VipService::PointsForLevel(money.VipLevel() + 1);
    vipBar->Set(target > 0 ? money.VipPoints() / target : 1, true);
    const bool isHighest = money.VipLevel() >= float(BuildSettings::Instance().limitNumberVip);
    vipProgress->SetPlainText(std::to_string(int(money.VipPoints())) +
                              (isHighest ? "" : "/" + std::to_string(int(target))));
    vipMedal->sprite = PictureNames::VipMedal(std::clamp(int(money.VipLevel()), 0, 8));
}
