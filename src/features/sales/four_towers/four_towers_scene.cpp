#include "four_towers_scene.h"

#include "base/game_clock.h"
#include "base/store.h"
#include "design/base_data.h"
#include "design/texts/phrases.h"
#include "features/offers/offer_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/base_user.h"
#include "player/shop/purchases.h"
#include "player/shop/shop_data.h"
#include "purple_tower_ui.h"
#include "screens/cells.h"
#include "screens/popups.h"

REGISTER_COMPONENT(FourTowersScene)

static int64_t SecondsLeft() { return Profile<ShopData>().FourTowersEnd() - GameClock::Instance().NowInSeconds(); }
static const HubHooks::Day begin(91, [] {
    if (Store::current) Profile<ShopData>().CheckResetTimeOpenFourTowerPurple();
});
static const OfferButtonUI::Clock left("BuyFourTowerPurpleScene", SecondsLeft);
static const HubHooks::Button button(32, HubHooks::RIGHT, "WorldMap/FourTowers", [] {
    return Store::current && Profile<ShopData>().CheckOpenSalebundleFourTower();
});

static std::shared_ptr<const ShopItemData> Pack() {
    constexpr int kFourTowers = 15;
    return BaseData::Instance().GetLocalData<ShopItemData>(LocalDataType::ShopSaleBundle, kFourTowers);
}

void FourTowersScene::OnSet(const std::any&) {
    const auto pack = Pack();
    if (!pack) return Close();
    const auto cells = Cells<PurpleTowerUI>(
        *towers, *tower,
        BaseData::Instance().GetAllLocalData<ShopItemData>(LocalDataType::ShopUnlockPurpleTower).size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(int(i));
    clock->SetTimeRemain(std::max(SecondsLeft(), int64_t(0)));
    price->WritePlain(pack->GetLocalPrice());
    before->WritePlain(pack->GetPreviousLocalPrice());
    favour->WritePlain(std::to_string(int(pack->vipPoint)));
}

void FourTowersScene::Buy() {
    if (!Profile<ShopData>().CheckCanBuySalebundleFourTower())
        return Popups::ShowNotifyPopup(Phrases::GetText("popup/unavailable_pack"));
    Purchases::Buy(Pack(), WhileAlive(this, [this](bool isBought, const Gifts& got) {
                       if (!isBought) return;
                       Close();
                       Popups::ShowGiftPopup(got);
                   }));
}
