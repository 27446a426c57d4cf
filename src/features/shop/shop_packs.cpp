#include "shop_packs.h"

#include "base/types/item_type.h"
#include "champion_packs.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_tables.h"
#include "player/can_acquire.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_handler.h"

struct Rule {
    bool (*isOpen)();
    ShopPackRule::Place place;
};
static auto& Rules() {
    static std::map<int, Rule> rules;
    return rules;
}
ShopPackRule::ShopPackRule(int row, bool (*isOpen)(), Place place) { Rules()[row] = {isOpen, place}; }

bool ShopPackRule::IsOpen(const SaleBundleItemData& pack) {
    if (const auto rule = Rules().find(pack.id); rule != Rules().end()) return rule->second.isOpen();
    if (pack.isChampion) {
        const auto offered = Profile<ChampionPacks>().FindOffer();
        return offered && offered->id == pack.id;
    }
    return !pack.GetHeroes().empty() && ChampionPacks::LacksHeroesOf(pack);
}

bool ShopPackRule::IsOnShelf(const SaleBundleItemData& pack) {
    const auto rule = Rules().find(pack.id);
    const bool isElsewhere = pack.isChampion || (rule != Rules().end() && rule->second.place == OWN_SCREEN);
    return !isElsewhere && IsOpen(pack) && !Profile<Payments>().Has(pack.productID);
}

// Packs of other tables have no ShopPackRule: they can be bought while a screen shows them.
static bool IsInShopTable(const ShopItemData& row) {
    const auto& all = Tables::shopPacks.All();
    return row.IsSoldForMoney() &&
           std::ranges::any_of(all, [&row](const auto& pack) { return pack->productID == row.productID; });
}
static bool CanBuy(const ShopItemData& row) {
    const auto* pack = dynamic_cast<const SaleBundleItemData*>(&row);
    return pack && pack->HasMetConditions() && ShopPackRule::IsOpen(*pack) && !Profile<Payments>().Has(row.productID);
}
static const PurchaseHandler packs[] = {
    {ItemType::SaleBundle,
     {.source = "shop_bundle",
      .button = "buy_sale_bundle",
      .isOwnRow = IsInShopTable,
      .canBuy = CanBuy,
      .onBought = [](const ShopItemData& row) { Profile<ChampionPacks>().CountPurchase(row.productID); }}},
    {ItemType::SaleBundle, {.source = "shop_bundle", .button = "buy_sale_bundle", .canBuy = CanAcquireAll}}};
