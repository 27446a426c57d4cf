#include "remove_ad_scene.h"

#include "base/store.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/offers/unasked_offers.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_table.h"
#include "player/shop/purchases.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RemoveAdScene)

static bool IsForSale() { return Store::current && !Profile<AdsData>().IsHasRemoveAd(); }

static const PurchaseTable bundle(ItemType::RemoveAdBundle, {.source = "remove_ad", .canBuy = [](const ShopItemData&) {
                                                                 return !Profile<AdsData>().IsHasRemoveAd();
                                                             }});

// Who has never been asked to watch one has nothing to remove.
static constexpr int kRequiredMap = 5;
static bool KnowsVideos() { return Profile<AdsData>().Days() > 0 && Profile<Progress>().HasWonMap(kRequiredMap - 1); }
static const HubHooks::Button removeAdsButton(65, HubHooks::RIGHT, "WorldMap/RemoveAds",
                                              [] { return IsForSale() && KnowsVideos(); });
static const HubHooks::Invitation opening(140, "RemoveAdScene", [] {
    if (!IsForSale() || !KnowsVideos() || !UnaskedOffers::TakeTurn("RemoveAdScene")) return false;
    ScreenStack::Instance().PopUp("RemoveAdScene");
    return true;
});

static const ItemIcon icon(ItemType::RemoveAd, "Icons/remove_ads");
static const DesignTable<SaleBundleItemData> bundles("FirstIAPDataLoader/removeAd");

static Gifts Others(Gifts gifts) {
    std::erase_if(gifts, [](const auto& gift) { return gift->ItemType() == ItemType::RemoveAd; });
    return gifts;
}

void RemoveAdScene::OnOpen() {
    gifts->SetData(Others(Purchases::GiftsOf(*bundles[0])));
    price->WritePlain(bundles[0]->GetLocalPrice());
}

void RemoveAdScene::Buy() {
    Purchases::Buy(bundles[0], Purchases::IfBought(this, [this](const Gifts& got) {
                       Close();
                       if (const Gifts others = Others(got); !others.empty()) Popups::ShowGifts(others);
                   }));
}
