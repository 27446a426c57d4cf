#include "remove_ad_scene.h"

#include "base/payment_service.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purchases.h"
#include "screens/item_icon.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RemoveAdScene)

static bool IsForSale() { return PaymentService::current && !Profile<AdsData>().HasRemovedAds(); }

static const PurchaseHandler bundle(ItemType::RemoveAdBundle,
                                    {.source = "remove_ad", .canBuy = [](const ShopItemData&) {
                                         return !Profile<AdsData>().HasRemovedAds();
                                     }});

// New players have hardly been offered a video yet, and would not know what they buy.
static constexpr int kRequiredMap = 5;
static bool HasPlayedEnough() {
    return Profile<AdsData>().DaysPlayed() > 0 && Profile<Progress>().HasWonMap(kRequiredMap - 1);
}
static const HubHooks::Button removeAdsButton(65, HubHooks::RIGHT, "WorldMap/RemoveAds",
                                              [] { return IsForSale() && HasPlayedEnough(); });
static const HubHooks::DailyPopup dailyPopup(140, "RemoveAdScene", [] {
    if (!IsForSale() || !HasPlayedEnough() || !AutoOfferLimiter::TryTakeTurn("RemoveAdScene")) return false;
    ScreenStack::Instance().PopUp("RemoveAdScene");
    return true;
});

static const ItemIcon icon(ItemType::RemoveAd, "Icons/remove_ads");
static const DesignTable<SaleBundleItemData> bundles("FirstIAPDataLoader/removeAd");

static Gifts WithoutAdRemoval(Gifts gifts) {
    std::erase_if(gifts, [](const auto& gift) { return gift->ItemType() == ItemType::RemoveAd; });
    return gifts;
}

void RemoveAdScene::OnOpen() {
    gifts->SetData(WithoutAdRemoval(Purchases::GiftsOf(*bundles[0])));
    price->SetPlainText(bundles[0]->GetLocalPrice());
}

void RemoveAdScene::Buy() {
    Purchases::Buy(bundles[0], Purchases::IfBought(this, [this](const Gifts& got) {
                       Close();
                       if (const Gifts others = WithoutAdRemoval(got); !others.empty()) Popups::ShowGifts(others);
                   }));
}
