#include "hero_launch_scene.h"

#include "base/payment_service.h"
#include "base/types/hero_type.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/sales/sale_on_map.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/cells.h"

REGISTER_COMPONENT(HeroLaunchScene)

struct PreLaunchData : SaleData {
    PreLaunchData() : SaleData("event_zozaduv_pre_launch", EventType(33)) {}
};
struct LaunchData : SaleData {
    LaunchData() : SaleData("event_zozaduv_launch", EventType(34)) {}
};
struct BlessingData : SaleData {
    BlessingData() : SaleData("event_zozaduv_blessing", EventType(70)) {}
};
REGISTER_SECTION(PreLaunchData, .cloud = "zp", .load = 265)
REGISTER_SECTION(LaunchData, .cloud = "zl", .load = 265)
REGISTER_SECTION(BlessingData, .cloud = "zb", .load = 265)

static const PurchaseHandler packs[] = {
    {ItemType::ZozaduvPreLaunchBundle, SalePacks<PreLaunchData>("zozaduv_pre_launch")},
    {ItemType::ZozaduvLaunchBundle, SalePacks<LaunchData>("zozaduv_launch")},
    {ItemType::ZozaduvBlessingBundle, SalePacks<BlessingData>("Zozaduv_blessing")}};

static constexpr int kHero = int(HeroType::Tavish);
static bool IsHeroMissing() { return !Profile<Progress>().IsHeroUnlocked(kHero); }
static SaleData* PreLaunch() { return &Profile<PreLaunchData>(); }
static SaleData* LaunchSale() { return &Profile<LaunchData>(); }
static SaleData* Blessing() { return &Profile<BlessingData>(); }
static const SaleOnMap preLaunchOnMap("ZozaduvPreLaunchEventScene", "WorldMap/PreLaunch", PreLaunch,
                                      {.isEligible = IsHeroMissing, .autoOpenOrder = 159});
static const SaleOnMap launchOnMap("ZozaduvLaunchEventScene", "WorldMap/Launch", LaunchSale,
                                   {.isEligible = IsHeroMissing, .autoOpenOrder = 160});
static const SaleOnMap blessingOnMap("ZozaduvBlessingBundleScene", "WorldMap/Blessing", Blessing);

static SaleData& DataOf(HeroSale sale) {
    if (sale == HeroSale::BEFORE) return *PreLaunch();
    return sale == HeroSale::LAUNCH ? *LaunchSale() : *Blessing();
}

static const DesignTable<SaleBundleItemData> preLaunchPacks("EventDataLoader/zozaduv_pre_launch");
static const DesignTable<SaleBundleItemData> launchPacks("EventDataLoader/zozaduv_launch");
static const DesignTable<SaleBundleItemData> blessingPacks("EventDataLoader/_zozaduvBlessingBundle",
                                                           ItemsById<TavishBlessingBundleItem>());
static const Rows<SaleBundleItemData>& PacksIn(HeroSale sale) {
    if (sale == HeroSale::BEFORE) return preLaunchPacks.All();
    return sale == HeroSale::LAUNCH ? launchPacks.All() : blessingPacks.All();
}

LiveEventData& HeroLaunchScene::Data() const { return DataOf(sale); }

void HeroLaunchScene::Show() {
    const auto& rows = PacksIn(sale);
    if (rows.empty() || !PaymentService::current) return;
    const auto cards = GetCells<SaleCardUI>(*cardList, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        const int discount = rows[i]->GetDiscountPercent();
        cards[i]->Show(
            {.row = rows[i],
             .title = Phrases::GetText("event/zozaduv_blessing_bundle_name") + " " + std::to_string(rows[i]->id + 1),
             .badge = discount > 0 ? Phrases::GetText("event/sale_off", {discount}) : ""});
    }
    if (sale == HeroSale::BEFORE)
        description->SetText(Phrases::GetText(
            "event/prelaunch_description",
            {Phrases::GetText("hero/hero_name" + std::to_string(kHero)), rows[0]->GetDiscountPercent()}));
    if (sale == HeroSale::LAUNCH)
        description->SetText(Phrases::GetText("event/choose_of_bundle", {1, int(rows.size())}));
}
