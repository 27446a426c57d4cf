// Purchase rules for the goods on the shop's tabs.
#include "base/types/item_type.h"
#include "design/goods/vip_service.h"
#include "features/sales/notices/crystal_sales.h"
#include "first_crystal_bonus.h"
#include "player/can_acquire.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purple_towers.h"

#include <cmath>

static const PurchaseHandler gems(ItemType::Gem, {.source = "shop_gem"});

static Gifts CrystalsWithBonuses(const ShopItemData& row) {
    std::vector<VipBuffType> bonuses{VipBuffType::BonusCrystalBuyShop};
    if (Profile<FirstCrystalBonus>().IsAvailable(row.productID)) bonuses.push_back(VipBuffType::BonusFirstByShop);
    BaseItem crystals = row.GetGiftWithBonus(bonuses);
    if (const MoreCrystalsData& sale = Profile<MoreCrystalsData>(); sale.IsOpen())
        crystals.quantity += int(std::nearbyint(float(row.quantity * sale.ExtraPercent()) / 100));
    return {crystals.Clone()};
}
static void UseFirstCrystalBonus(const ShopItemData& row) { Profile<FirstCrystalBonus>().MarkUsed(row.productID); }
static const PurchaseHandler crystals(ItemType::Crystal, {.source = "shop_crystal",
                                                          .button = "buy_crystal",
                                                          .gifts = CrystalsWithBonuses,
                                                          .onBought = UseFirstCrystalBonus});

// The first land mine costs more, because it unlocks the item.
static bool IsLockedLandMine(const ShopItemData& row) {
    return row.id == int(PowerType::LandMine) && !Profile<Progress>().isLandMineUnlocked;
}
static BaseItem PriceOfPowerItem(const ShopItemData& row) {
    BaseItem price = row.GetCurrencyPrice();
    const float reduced = VipService::WithBuff(float(price.quantity), VipBuffType::ReducePriceBuyPowerItem);
    price.quantity = IsLockedLandMine(row) ? row.unlockPrice : int(std::nearbyint(reduced));
    return price;
}
static void UnlockLandMine(const ShopItemData& row) {
    if (!IsLockedLandMine(row)) return;
    Profile<Progress>().UnlockLandMine();
    Profile<Progress>().SaveSoon();
}
static const PurchaseHandler powerItems(ItemType::Power, {.source = "shop_power_item",
                                                          .price = PriceOfPowerItem,
                                                          .onBought = UnlockLandMine});

static const PurchaseHandler coinWares(
    ItemType::SaleBundle, {.source = "shop_ancient",
                           .isOwnRow = [](const ShopItemData& row) { return row.currency == ItemType::ANCIENT_COIN; },
                           .canBuy = CanAcquireAll});

static const PurchaseHandler towers(ItemType::UnlockTowerPurple,
                                    {.source = "shop_unlock_tower",
                                     .button = "unlock_tower_purple",
                                     .canBuy = [](const ShopItemData& row) {
                                         return row.unlockPrice < 1 && !Profile<PurpleTowers>().Has(TowerType(row.id));
                                     }});
