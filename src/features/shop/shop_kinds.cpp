// What the tabs of the shop sell.
#include "base/types/item_type.h"
#include "design/base_data.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/vip_service.h"
#include "features/sales/notices/crystal_sales.h"
#include "player/base_user.h"
#include "player/data_utils.h"
#include "player/progress.h"
#include "player/shop/purchase_table.h"
#include "player/shop/shop_data.h"

#include <cmath>

static const PurchaseTable gems(ItemType::Gem, {.source = "shop_gem"});

static const PurchaseTable crystals(
    ItemType::Crystal,
    {.source = "shop_crystal",
     .gifts =
         [](const ShopItemData& row) {
             std::vector<VipBuffType> bonuses{VipBuffType::BonusCrystalBuyShop};
             if (Profile<SpecialOfferData>().IsOpen()) bonuses.push_back(VipBuffType::SpecialOffer);
             if (Profile<ShopData>().CheckItemCrystal1StPurchased(row.productID))
                 bonuses.push_back(VipBuffType::BonusFirstByShop);
             return Gifts{row.GetGiftBonusFromVip(bonuses).Clone()};
         },
     .bought = [](const ShopItemData& row) { Profile<ShopData>().AddItemCrystal1StPurchase(row.productID); }});

// The first land mine costs more, and opens the way to all others.
static bool IsLocked(const ShopItemData& row) {
    return row.id == int(PowerType::LandMine) && !Profile<Progress>().isUnlockLandMine;
}
static const PurchaseTable powerItems(ItemType::Power,
                                      {.source = "shop_power_item",
                                       .price =
                                           [](const ShopItemData& row) {
                                               BaseItem price = row.GetSpentItem();
                                               if (IsLocked(row)) price.quantity = row.unlockPrice;
                                               else
                                                   price.quantity = int(std::nearbyint(VipService::GetValueBonus(
                                                       float(price.quantity), VipBuffType::ReducePriceBuyPowerItem)));
                                               return price;
                                           },
                                       .bought =
                                           [](const ShopItemData& row) {
                                               Progress& info = Profile<Progress>();
                                               if (IsLocked(row)) info.UnlockLandMine(), info.SaveSoon();
                                           }});

// The shop's packs for money stand open under conditions of their own. Those for ancient coins are always there, and
// those of other offers as long as they are shown.
static bool IsShopPack(const ShopItemData& row) {
    const auto all = BaseData::Instance().GetAllLocalData<ShopItemData>(LocalDataType::ShopSaleBundle);
    return row.CanBuyIAP() &&
           std::ranges::any_of(all, [&row](const auto& pack) { return pack->productID == row.productID; });
}
static bool IsOpen(const ShopItemData& row) {
    const ShopData& shop = Profile<ShopData>();
    const auto* pack = dynamic_cast<const SaleBundleItemData*>(&row);
    return pack && pack->IsPassCondition() && shop.CheckOpenSalebundle(pack) && !shop.CheckItemPurchased(row.productID);
}
static const PurchaseTable packs[] = {
    {ItemType::SaleBundle,
     {.source = "shop_bundle",
      .sells = IsShopPack,
      .canBuy = IsOpen,
      .bought = [](const ShopItemData& row) { Profile<ShopData>().SetSalebundleChampionPurchase(row.productID); }}},
    {ItemType::SaleBundle, {.source = "shop_bundle", .canBuy = DataUtils::CanBuyBundle}}};

static const PurchaseTable daily(
    ItemType::SHOP_DAILY_BUNDLE,
    {.source = "shop_daily_bundle",
     .canBuy = [](const ShopItemData& row) { return Profile<ShopData>().DailyBundles().CanPurchaseBundle(row); },
     .bought =
         [](const ShopItemData& row) {
             Profile<ShopData>().DailyBundles().AddPurchasedBundle(row);
             Profile<ShopData>().SaveSoon();
         }});
static const PurchaseTable weekly(
    ItemType::SHOP_WEEKLY_BUNDLE,
    {.source = "shop_weekly_bundle",
     .canBuy = [](const ShopItemData& row) { return Profile<ShopData>().WeeklyBundles().CanPurchaseBundle(row); },
     .bought =
         [](const ShopItemData& row) {
             Profile<ShopData>().WeeklyBundles().AddPurchasedBundle(row);
             Profile<ShopData>().SaveSoon();
         }});

static const PurchaseTable towers(ItemType::UnlockTowerPurple,
                                  {.source = "shop_unlock_tower", .canBuy = [](const ShopItemData& row) {
                                       return !Profile<ShopData>().CheckUnlockTowerPurple(row.id);
                                   }});
