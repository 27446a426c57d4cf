#include "first_week_packs.h"

#include "base/payment_service.h"
#include "design/design_table.h"
#include "first_week_data.h"
#include "player/can_acquire.h"
#include "player/item_choice.h"
#include "player/profile.h"
#include "player/shop/chosen_goods.h"
#include "player/shop/purchase_handler.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

// These packs have their own item types, because the shop's packs have other purchase rules.
constexpr ItemType kPack = ItemType(300), kBag = ItemType(301);

// The hero pack brings a hero and runes of the player's choice.
constexpr int kHeroPack = 0, kRunes = 6;
static Gifts Heroes() {
    Gifts heroes;
    for (const int hero : {9, 10}) AddGift(heroes, hero, 1, ItemType::Hero);
    return heroes;
}

static FirstWeekData& Week() { return Profile<FirstWeekData>(); }
static bool IsSoldOut(const ShopItemData& row) { return Week().CountBought(row.id) >= std::max(row.totalLimit, 1); }
static bool IsUseful(const ShopItemData& row) {
    return CanAcquireAll(row) && (row.id != kHeroPack || CanAcquireAll(Heroes()));
}

// The player chooses the hero before paying. Until then the pack shows a placeholder.
static Gifts GiftsOf(const ShopItemData& row) {
    Gifts gifts = row.GetGifts();
    if (row.id != kHeroPack) return gifts;
    const std::vector<BaseItem>& chosen = Profile<ChosenGoods>().firstWeekHeroes;
    if (chosen.empty()) AddGift(gifts, 0, 1, ItemType::HeroSelectedSpecial);
    for (const BaseItem& hero : chosen) gifts.push_back(hero.Clone());
    AddGift(gifts, int(SpecialItemType::SelectedRune5StarLevel10), kRunes, ItemType::SpecialItem);
    return gifts;
}

static const PurchaseHandler packs(kPack, {.source = "shop_bundle",
                                           .button = "event_seven_day_iap",
                                           .gifts = GiftsOf,
                                           .canBuy =
                                               [](const ShopItemData& row) {
                                                   return Week().IsOpen() && Week().Today() >= row.timeResetNextBuy &&
                                                          !IsSoldOut(row) && IsUseful(row);
                                               },
                                           .onBought = [](const ShopItemData& row) { Week().AddBought(row.id); }});

static const PurchaseHandler bag(kBag, {.source = "shop_bundle",
                                        .button = "buy_sale_bundle",
                                        .canBuy = [](const ShopItemData&) { return !Week().Bag().isBought; },
                                        .onBought =
                                            [](const ShopItemData&) {
                                                Week().Bag().isBought = true;
                                                if (!Week().IsOn()) Week().StoreBagGifts();
                                                Week().SaveSoon();
                                            }});

static const auto filled = RemoveEmpty(&SaleBundleItemData::itemList);
static const DesignTable smallPacks("EventDataLoader/eventDayMinigiftText",
                                    ItemsById<SaleBundleItemData>(filled, SetItemTypes(ItemType::SaleBundle)));
static const DesignTable largePacks("EventDataLoader/eventDayBundleText",
                                    ItemsById<SaleBundleItemData>(filled, SetItemTypes(ItemType::SaleBundle)));
static const DesignTable<SaleBundleItemData> bags("EventDataLoader/sevenDayMysticBagText");

static Rows<SaleBundleItemData> PacksFrom(const DesignTable<SaleBundleItemData>& table, ItemType type) {
    Rows<SaleBundleItemData> rows;
    if (!PaymentService::current) return rows;
    for (const auto& row : table) {
        const auto pack = std::make_shared<SaleBundleItemData>(*row);
        pack->SetItemType(type);
        rows.push_back(pack);
    }
    return rows;
}

Rows<SaleBundleItemData> FirstWeekPacks::All() {
    Rows<SaleBundleItemData> all = PacksFrom(smallPacks, kPack);
    for (const auto& row : PacksFrom(largePacks, kPack)) all.push_back(row);
    std::erase_if(all, [](const auto& row) { return !IsSoldOut(*row) && !IsUseful(*row); });
    std::ranges::stable_sort(all, {}, [](const auto& row) { return row->timeResetNextBuy; });
    return all;
}

std::shared_ptr<const SaleBundleItemData> FirstWeekPacks::Bag() {
    const auto rows = PacksFrom(bags, kBag);
    return rows.empty() ? nullptr : rows[0];
}

int FirstWeekPacks::CountNew() {
    return int(std::ranges::count_if(
        All(), [](const auto& row) { return Purchases::CanBuy(*row) && !Week().HasSeenPack(row->id); }));
}

void FirstWeekPacks::Buy(const std::shared_ptr<const SaleBundleItemData>& pack, Purchases::Callback callback) {
    if (pack->id != kHeroPack || !Purchases::CanBuy(*pack)) return Purchases::Buy(pack, callback);
    ScreenStack::Instance().PopUp(
        ItemChoice{1, Heroes(), [pack, callback](const Gifts& chosen) {
                       Profile<ChosenGoods>().firstWeekHeroes = {*chosen.at(0)};
                       Purchases::Buy(pack, callback);
                       Profile<ChosenGoods>().firstWeekHeroes.clear();  // the next purchase asks again
                   }});
}
