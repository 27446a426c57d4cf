#include "starter_pack_scene.h"

#include "base/store.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "offer_card_ui.h"
#include "player/progress.h"
#include "player/shop/purchase_table.h"
#include "screens/cells.h"
#include "screens/screen_stack.h"
#include "starter_pack.h"
#include "unasked_offers.h"

REGISTER_COMPONENT(StarterPackScene)

static StarterPack& Offer() { return Profile<StarterPack>(); }
static constexpr int kRequiredMap = 4;  // as on the map's sides, where its button stands
static bool IsOpen() {
    return Store::current && Profile<Progress>().HasWonMap(kRequiredMap - 1) && Offer().CheckCanOpen();
}

static const PurchaseTable kind(ItemType::STARTER_PACK, {.source = "starter_pack",
                                                         .canBuy =
                                                             [](const ShopItemData& row) {
                                                                 return Offer().CheckCanOpen() && Offer().CanBuy(row);
                                                             },
                                                         .bought =
                                                             [](const ShopItemData& row) {
                                                                 Offer().AddBought(row);
                                                                 Offer().SaveSoon();
                                                             }});
static const HubHooks::Day begin(95, [] {
    Offer().CheckStarterUser();
    if (IsOpen()) Offer().CheckResetTimeOpenEvent();
});
static const OfferButtonUI::Clock left("StarterPackScene", [] { return int64_t(Offer().GetTimeRemain()); });
static const HubHooks::Button starterPackButton(25, HubHooks::RIGHT, "WorldMap/StarterPack", IsOpen);
static const HubHooks::Invitation opening(90, "StarterPackScene", [] {
    if (!IsOpen() || Offer().isOpenScene || !UnaskedOffers::TakeTurn()) return false;
    Offer().isOpenScene = true;
    ScreenStack::Instance().PopUp("StarterPackScene");
    return true;
});

std::string StarterPackScene::Ended() const { return m_end.Word(!Offer().IsEndEvent()); }

// The server chooses one.
static const DesignTable<SaleBundleStarterPackItemData> starterPacks[] = {
    DesignTable<SaleBundleStarterPackItemData>("StarterPackDataLoader/starterPack"),
    DesignTable<SaleBundleStarterPackItemData>("StarterPackDataLoader/starterPack1")};

void StarterPackScene::Refresh() {
    clock->SetTimeRemain(Offer().GetTimeRemain());
    const auto& rows = starterPacks[StarterPack::IsOtherForm()].All();
    chooseOne->GetNode().SetActive(!StarterPack::IsOtherForm());
    chooseOne->Show("event/choose_of_bundle", {1, int(rows.size())});
    const auto cards = Cells<OfferCardUI>(*packs, *card, rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Show({.row = rows[i],
                        .title = titles[std::min(i, titles.size() - 1)],
                        .picture = pictures[std::min(i, pictures.size() - 1)],
                        .profit = rows[i]->profit,
                        .canTake = Offer().CheckCanOpen() && Offer().CanBuy(*rows[i]),
                        .taken = {}});
    }
}
