#include "crystal_sale_scene.h"

#include "crystal_sales.h"
#include "design/goods/vip_service.h"
#include "features/sales/sale_on_map.h"
#include "features/shop/shop_tabs.h"
#include "player/player_dialogs.h"
#include "player/profile.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(CrystalSaleScene)
REGISTER_SECTION(CrystalSaleData, .cloud = "cs", .load = 265)
REGISTER_SECTION(SpecialOfferData, .cloud = "spo", .load = 265)

static SaleData* Sale() { return &Profile<CrystalSaleData>(); }
static SaleData* Offer() { return &Profile<SpecialOfferData>(); }
static const SaleOnMap saleOnMap("CrystalSaleScene", "WorldMap/CrystalSale", Sale,
                                 {.isPopup = true, .autoOpenAfterMap = 5});
static const SaleOnMap offerOnMap("SpecialOffer", "WorldMap/MoreCrystals", Offer,
                                  {.isPopup = true, .autoOpenAfterMap = 5});

static SaleData& DataOf(CrystalSale sale) { return sale == CrystalSale::CHEAPER ? *Sale() : *Offer(); }

LiveEventData& CrystalSaleScene::Data() const { return DataOf(sale); }

void CrystalSaleScene::Show() {
    muteToggle->SetWithoutNotify(DataOf(sale).IsMutedToday());
    const float extra = VipService::GetExtraValue(100, VipBuffType::SpecialOffer);
    description->SetValues({int(std::lround(extra))});
}

void CrystalSaleScene::SetMuted(int isMuted) { DataOf(sale).SetMutedToday(isMuted != 0); }
void CrystalSaleScene::GoToShop() {
    ScreenStack::Instance().Close(*this, [] { PlayerDialogs::Get().OpenShop(int(ShopTab::CRYSTALS)); });
}
