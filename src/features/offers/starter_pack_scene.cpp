#include "starter_pack_scene.h"

#include "auto_offer_limiter.h"
#include "base/payment_service.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "offer_card_ui.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "screens/cells.h"
#include "screens/screen_stack.h"
#include "starter_pack.h"

REGISTER_COMPONENT(StarterPackScene)

static StarterPack& Offer() { return Profile<StarterPack>(); }
static constexpr int kRequiredMap = 4;  // as for MoreButtonsUI in content/screens/world_map.xml
static bool IsOpen() {
    return PaymentService::current && Profile<Progress>().HasWonMap(kRequiredMap - 1) && Offer().CanOpen();
}

static const PurchaseHandler purchases(
    ItemType::STARTER_PACK, {.source = "starter_pack",
                             .canBuy = [](const ShopItemData& row) { return Offer().CanOpen() && Offer().CanBuy(row); },
                             .onBought =
                                 [](const ShopItemData& row) {
                                     Offer().CountPurchase(row);
                                     Offer().SaveSoon();
                                 }});
static const HubHooks::PeriodicRefresh startOffer(95, [] {
    Offer().DetermineEligibility();
    if (IsOpen()) Offer().StartTimer();
});
static const OfferButtonUI::TimeSource remainingTime("StarterPackScene", [] { return int64_t(Offer().SecondsLeft()); });
static const HubHooks::Button starterPackButton(25, HubHooks::RIGHT, "WorldMap/StarterPack", IsOpen);
static const HubHooks::DailyPopup dailyPopup(90, "StarterPackScene", [] {
    if (!IsOpen() || Offer().wasShown || !AutoOfferLimiter::TryTakeTurn()) return false;
    Offer().wasShown = true;
    ScreenStack::Instance().PopUp("StarterPackScene");
    return true;
});

std::string StarterPackScene::ExpiredMessage() const { return m_expiry.ExpiredMessage(!Offer().HasEnded()); }

// The server chooses the variant.
static const DesignTable<SaleBundleStarterPackItemData> starterPacks[] = {
    DesignTable<SaleBundleStarterPackItemData>("StarterPackDataLoader/starterPack"),
    DesignTable<SaleBundleStarterPackItemData>("StarterPackDataLoader/starterPack1")};

void StarterPackScene::Refresh() {
    clock->StartCountdown(Offer().SecondsLeft());
    const auto& rows = starterPacks[StarterPack::IsSecondVariant()].All();
    chooseOne->GetNode().SetActive(!StarterPack::IsSecondVariant());
    chooseOne->ShowKey("event/choose_of_bundle", {1, int(rows.size())});
    const auto cards = GetCells<OfferCardUI>(*packs, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Show({.row = rows[i],
                        .title = titles[std::min(i, titles.size() - 1)],
                        .picture = pictures[std::min(i, pictures.size() - 1)],
                        .profit = rows[i]->profit,
                        .canTake = Offer().CanOpen() && Offer().CanBuy(*rows[i]),
                        .onTaken = {}});
    }
}
