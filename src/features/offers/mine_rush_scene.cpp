#include "mine_rush_scene.h"

#include "auto_offer_limiter.h"
#include "design/goods/shop_tables.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "player/mine_data.h"
#include "player/profile.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"
#include "screens/sell_pack.h"
#include "triggered_offers.h"

REGISTER_COMPONENT(MineLevelUI)
REGISTER_COMPONENT(MineRushScene)

static MineRush& Rush() { return Profile<TriggeredOffers>().conditionalOffers.mineRush; }
static const OfferButtonUI::TimeSource remainingTime("CrystalMineRushScene", [] { return Rush().SecondsLeft(); });
static const HubHooks::Button mineRushButton(9, HubHooks::RIGHT, "WorldMap/MineRush", [] { return Rush().IsOpen(); });
static const HubHooks::DailyPopup dailyPopup(10, "CrystalMineRushScene", [] {
    if (!Rush().IsOpen() || Rush().wasShown || !AutoOfferLimiter::TryTakeTurn()) return false;
    Rush().wasShown = true;
    Profile<TriggeredOffers>().SaveSoon();
    ScreenStack::Instance().PopUp("CrystalMineRushScene");
    return true;
});

void MineLevelUI::Show(int shown) {
    image->sprite = PictureNames::MineIcon(shown);
    level->SetPlainText(std::to_string(shown));
    const auto row = Tables::mineLevels[shown - 1];
    rate->SetPlainText(std::to_string(row ? row->productionRate : 0));
    capacity->SetPlainText(std::to_string(row ? row->storage : 0));
}

std::string MineRushScene::ExpiredMessage() const { return m_expiry.ExpiredMessage(Rush().IsOpen()); }

void MineRushScene::Refresh() {
    const auto pack = Rush().Pack();
    if (!pack) return Close();
    clock->StartCountdown(Rush().SecondsLeft());
    currentLevel->Show(Profile<MineData>().Level());
    offeredLevel->Show(pack->rushLevel);
    Gifts others = Purchases::GiftsOf(*pack);
    std::erase_if(others, [](const auto& gift) { return gift->ItemType() == ItemType::CrystalMineLevel; });
    gifts->SetData(others);
    price->SetPlainText(pack->GetLocalPrice());
    buy->interactable = Purchases::CanBuy(*pack);
}

void MineRushScene::Buy() { SellPack(*this, Rush().Pack()); }
