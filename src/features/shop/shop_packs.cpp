#include "shop_packs.h"

#include "base/types/item_type.h"
#include "champion_packs.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_tables.h"
#include "player/can_use.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_table.h"

struct Rule {
    bool (*isOpen)();
    ShopPack::Place place;
};
static auto& Rules() {
    static std::map<int, Rule> rules;
    return rules;
}
ShopPack::ShopPack(int row, bool (*isOpen)(), Place place) { Rules()[row] = {isOpen, place}; }

bool ShopPack::IsOpen(const SaleBundleItemData& pack) {
    if (const auto rule = Rules().find(pack.id); rule != Rules().end()) return rule->second.isOpen();
    if (pack.isChampion) {
        const auto offered = Profile<ChampionPacks>().Offered();
        return offered && offered->id == pack.id;
    }
    return !pack.GetHeros().empty() && ChampionPacks::LacksHeroesOf(pack);
}

bool ShopPack::IsOnShelf(const SaleBundleItemData& pack) {
    const auto rule = Rules().find(pack.id);
    const bool isElsewhere = pack.isChampion || (rule != Rules().end() && rule->second.place == ELSEWHERE);
    return !isElsewhere && IsOpen(pack) && !Profile<Payments>().Has(pack.productID);
}

// The Challenger's Crate: two heroes at once are too dear for a shelf where newcomers look round. No screen has it yet.
static constexpr int kCrate = 12;
static const ShopPack crate(
    kCrate, [] { return ChampionPacks::LacksHeroesOf(*Tables::shopPacks[kCrate]); }, ShopPack::ELSEWHERE);

// Packs of other offers can be had as long as they are shown.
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
      .button = "buy_sale_bundle",
      .sells = IsOfShop,
      .canBuy = CanBuy,
      .bought = [](const ShopItemData& row) { Profile<ChampionPacks>().Count(row.productID); }}},
    {ItemType::SaleBundle, {.source = "shop_bundle", .button = "buy_sale_bundle", .canBuy = CanUseAll}}};
