#include "first_purchase_scene.h"

#include "auto_offer_limiter.h"
#include "base/local_storage.h"
#include "design/design_table.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/remote_values.h"
#include "features/worldmap/hub_hooks.h"
#include "player/can_acquire.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purchases.h"
#include "player/shop/shop_data.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"
#include "screens/sell_pack.h"

REGISTER_COMPONENT(FirstPurchaseScene)
REGISTER_COMPONENT(FirstPurchaseButtonUI)

static int Variant() { return RemoteValues::Instance().GetIntValue("first_purchase_bundle_index"); }
static const DesignTable<SaleBundleItemData> firstPacks[] = {
    DesignTable<SaleBundleItemData>("FirstIAPDataLoader/defaultData"),
    DesignTable<SaleBundleItemData>("FirstIAPDataLoader/variantAData")};
static std::shared_ptr<const SaleBundleItemData> Bundle() {
    const auto variant = size_t(Variant());
    return variant < std::size(firstPacks) ? firstPacks[variant][0] : nullptr;
}
static const char* TitleKey() { return Variant() == 0 ? "shop/bundle_first_iap" : "shop/salebundle_name0"; }
struct FirstPurchase : ShopRecord {
    bool isDone = false;
    void DescribeSaved(SavedFields& saved) override { saved("013", isDone); }
};
// CanBuy is false for players who have the pack's hero.
static bool IsOpen() {
    const auto bundle = Bundle();
    return bundle && Purchases::CanBuy(*bundle) && Profile<Progress>().HasWonMap(0);
}

static const PurchaseHandler pack(ItemType::FIRST_IAP_BUNDLE, {.source = "first_iap",
                                                               .canBuy =
                                                                   [](const ShopItemData& row) {
                                                                       return !Profile<FirstPurchase>().isDone &&
                                                                              CanAcquireAll(row.GetGifts());
                                                                   },
                                                               .onBought =
                                                                   [](const ShopItemData&) {
                                                                       Profile<FirstPurchase>().isDone = true;
                                                                       Profile<FirstPurchase>().SaveSoon();
                                                                   }});
static const HubHooks::Button firstPurchaseButton(70, HubHooks::RIGHT, "WorldMap/FirstPurchase", IsOpen);

// Opens by itself only once. The key moves with the profile to other devices.
static const HubHooks::DailyPopup dailyPopup(40, "FirstIAPScene", [] {
    constexpr int kRequiredMap = 3;
    const char* const key = "Opened FirstIapBundle";
    if (!IsOpen() || !Profile<Progress>().HasWonMap(kRequiredMap - 1) || LocalStorage::Get().GetInt(key) != 0 ||
        !AutoOfferLimiter::TryTakeTurn())
        return false;
    LocalStorage::Get().SetInt(key, 1);
    ScreenStack::Instance().PopUp("FirstIAPScene");
    return true;
});

void FirstPurchaseScene::OnOpen() {
    const auto bundle = Bundle();
    if (!bundle) return Close();
    title->ShowKey(TitleKey());
    Gifts others;
    for (const auto& gift : bundle->GetGifts())
        if (gift->ItemType() == ItemType::Hero) {
            hero->sprite = PictureNames::HeroLargeIcon(gift->id);
            heroName->ShowKey("hero/hero_name" + std::to_string(gift->id));
        } else others.push_back(gift);
    gifts->SetData(others);
    price->SetPlainText(bundle->GetLocalPrice());
    buy->interactable = Purchases::CanBuy(*bundle);
}

void FirstPurchaseScene::Buy() { SellPack(*this, Bundle()); }

void FirstPurchaseButtonUI::OnEnable() {
    HubButtonUI::OnEnable();
    title->ShowKey(TitleKey());
}
