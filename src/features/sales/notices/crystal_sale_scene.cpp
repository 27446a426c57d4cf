#include "crystal_sale_scene.h"

#include "base/online/event_schedule.h"
#include "base/online/wire/untrusted_json.h"
#include "crystal_sales.h"
#include "design/goods/vip_service.h"
#include "features/sales/sale_on_map.h"
#include "features/shop/shop_tabs.h"
#include "player/player_dialogs.h"
#include "player/profile.h"
#include "screens/screen_stack.h"

#include <nlohmann/json.hpp>

REGISTER_COMPONENT(CrystalSaleScene)
REGISTER_SECTION(CheaperCrystalsData, .cloud = "cs", .load = 265)
REGISTER_SECTION(MoreCrystalsData, .cloud = "spo", .load = 265)

int MoreCrystalsData::ExtraPercent() const {
    constexpr int kMax = 1000;
    const ScheduledEvent* event = FindCurrentRun();
    const auto data = UntrustedJson::Parse(event ? event->data : "");
    const auto ratio = data.is_object() ? data.find("ratio") : data.end();
    if (ratio != data.end() && ratio->is_number_integer() && *ratio > 0 && *ratio <= kMax) return *ratio;
    return int(std::lround(VipService::GetExtraValue(100, VipBuffType::SpecialOffer)));
}

static SaleData* CheaperCrystals() { return &Profile<CheaperCrystalsData>(); }
static SaleData* MoreCrystals() { return &Profile<MoreCrystalsData>(); }
static const SaleOnMap cheaperOnMap("CrystalSaleScene", "WorldMap/CrystalSale", CheaperCrystals,
                                    {.isPopup = true, .autoOpenOrder = 153, .autoOpenAfterMap = 5});
static const SaleOnMap moreOnMap("SpecialOffer", "WorldMap/MoreCrystals", MoreCrystals,
                                 {.isPopup = true, .autoOpenOrder = 152, .autoOpenAfterMap = 5});

static SaleData& DataOf(CrystalSale sale) {
    return sale == CrystalSale::CHEAPER ? *CheaperCrystals() : *MoreCrystals();
}

LiveEventData& CrystalSaleScene::Data() const { return DataOf(sale); }

void CrystalSaleScene::Show() {
    muteToggle->SetWithoutNotify(DataOf(sale).IsMutedToday());
    description->SetValues({Profile<MoreCrystalsData>().ExtraPercent()});
}

void CrystalSaleScene::SetMuted(int isMuted) { DataOf(sale).SetMutedToday(isMuted != 0); }
void CrystalSaleScene::GoToShop() {
    ScreenStack::Instance().Close(*this, [] { PlayerDialogs::Get().OpenShop(int(ShopTab::CRYSTALS)); });
}
