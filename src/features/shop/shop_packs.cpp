#include "shop_packs.h"

#include "base/types/item_type.h"
#include "champion_packs.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_tables.h"
#include "player/can_use.h"
#include "player/progress.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_table.h"

static auto& Rules() {
    static std::map<int, bool (*)()> rules;
    return rules;
}
ShopPack::ShopPack(int row, bool (*isOpen)()) { Rules()[row] = isOpen; }

bool ShopPack::IsOpen(const SaleBundleItemData& pack) {
    if (const auto rule = Rules().find(pack.id); rule != Rules().end()) return rule->second();
    const Rows<ShopItemData> heroes = pack.GetHeros();
    return !heroes.empty() &&
           std::ranges::none_of(heroes, [](const auto& hero) { return Profile<Progress>().CheckUnlockHero(hero->id); });
}

// Packs for ancient coins are always there, and those of other offers as long as they are shown.
static bool IsOfShop(const ShopItemData& row) {
    const auto& all = Tables::shopPacks.All();
    return row.CanBuyIAP() &&
           std::ranges::any_of(all, [&row](const auto& pack) { return pack->productID == row.productID; });
}
static bool CanBuy(const ShopItemData& row) {
    const auto* pack = dynamic_cast<const SaleBundleItemData*>(&row);
    return pack && pack->IsPassCondition() && ShopPack::IsOpen(*pack) && !Profile<Payments>().Has(row.productID);
}
static const PurchaseTable packs[] = {
    {ItemType::SaleBundle,
     {.source = "shop_bundle",
      .sells = IsOfShop,
      .canBuy = CanBuy,
      .bought = [](const ShopItemData& row) { Profile<ChampionPacks>().Count(row.productID); }}},
    {ItemType::SaleBundle, {.source = "shop_bundle", .canBuy = CanUseAll}}};
