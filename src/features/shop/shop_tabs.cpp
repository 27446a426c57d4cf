#include "shop_tabs.h"

#include "base/payment_service.h"
#include "base/types/item_type.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/goods/shop_tables.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "features/sales/notices/crystal_sales.h"
#include "first_crystal_bonus.h"
#include "player/ads_data.h"
#include "player/can_acquire.h"
#include "player/profile.h"
#include "player/shop/purple_towers.h"
#include "screens/video_ads.h"
#include "shop_bundles.h"
#include "shop_packs.h"

static const DesignTable gems("ShopDataLoader/gemShop", EachLine<ShopItemData>());
static const DesignTable crystals("ShopDataLoader/crystalShop", EachLine<ShopItemData>());
static const DesignTable cheaperCrystals("ShopDataLoader/crystalSaleShop", EachLine<ShopItemData>());
static const DesignTable<SaleBundleItemData> coinWares("ShopDataLoader/ancientCoinShop");

static Rows<ShopItemData> AllGoodsOn(ShopTab tab) {
    const auto all = [](const auto& table) { return Rows<ShopItemData>(table.begin(), table.end()); };
    switch (tab) {
        case ShopTab::GEMS:
            return all(gems);
        case ShopTab::CRYSTALS:
            return Profile<CheaperCrystalsData>().IsOpen() ? all(cheaperCrystals) : all(crystals);
        case ShopTab::DAILY:
            return all(dailyBundles);
        case ShopTab::WEEKLY:
            return all(weeklyBundles);
        case ShopTab::ITEMS:
            return all(Tables::itemPrices);
        case ShopTab::PACKS:
            return all(Tables::shopPacks);
        case ShopTab::ANCIENT_COINS:
            return all(coinWares);
        case ShopTab::TOWERS:
            return all(Tables::purpleTowers);
        default:
            return {};  // the rune chests are part of the scene
    }
}

static bool HasCoinVideo() { return RemoteValues::Instance().GetBoolValue("enable_ad_ancient_coin"); }

static bool IsShown(ShopTab tab, const ShopItemData& row) {
    switch (tab) {
        case ShopTab::PACKS:
            return PaymentService::current && ShopPackRule::IsOnShelf(static_cast<const SaleBundleItemData&>(row));
        case ShopTab::ANCIENT_COINS:  // hides heroes that the player owns
            return row.IsFree() ? HasCoinVideo() : CanAcquireAll(row);
        case ShopTab::TOWERS:  // also without a store, as players can earn them
            return true;
        default:
            return PaymentService::current || !row.IsSoldForMoney();
    }
}

Rows<ShopItemData> GoodsOn(ShopTab tab) {
    Rows<ShopItemData> rows = AllGoodsOn(tab);
    std::erase_if(rows, [tab](const auto& row) { return !IsShown(tab, *row); });
    if (tab == ShopTab::CRYSTALS)
        std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return row->id; });
    if (tab == ShopTab::ANCIENT_COINS)
        std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return row->order; });
    if (tab == ShopTab::TOWERS)  // missing towers, then owned ones, then unreleased ones
        std::ranges::stable_sort(rows, {}, [](const auto& row) {
            const bool isReleased = static_cast<const ShopUnlockHeroItemData&>(*row).IsReleased();
            return std::tuple(!isReleased, Profile<PurpleTowers>().Has(TowerType(row->id)), -row->id);
        });
    return rows;
}

int CountFreeOn(ShopTab tab) {
    switch (tab) {
        case ShopTab::GEMS:
            return VideoAds::CanShow(AdsPlacementType::SHOP_GEM);
        case ShopTab::CRYSTALS:
            return VideoAds::CanShow(AdsPlacementType::SHOP_CRYSTAL);
        case ShopTab::DAILY:
            return Profile<DailyBundles>().HasFreeBundle();
        case ShopTab::WEEKLY:
            return Profile<WeeklyBundles>().HasFreeBundle();
        case ShopTab::ANCIENT_COINS:
            return HasCoinVideo() && VideoAds::CanShow(AdsPlacementType::ANCIENT_COIN) &&
                   Profile<AdsData>().CanWatchAncientCoinAd();
        case ShopTab::TOWERS:
            return Profile<PurpleTowers>().CanEarnOne();
        default:
            return 0;
    }
}

int64_t SecondsToNewGoods(ShopTab tab) {
    if (tab == ShopTab::DAILY) return Profile<DailyBundles>().SecondsToRestock();
    return tab == ShopTab::WEEKLY ? Profile<WeeklyBundles>().SecondsToRestock() : 0;
}

std::string NameOf(ShopTab tab, const ShopItemData& row) {
    const std::string id = std::to_string(row.id);
    const auto* bundle = dynamic_cast<const CustomBundleItemData*>(&row);
    switch (tab) {
        case ShopTab::GEMS:
            return Phrases::GetText("shop/gem_name" + id);
        case ShopTab::CRYSTALS:
            return Phrases::GetText(Profile<FirstCrystalBonus>().IsAvailable(row.productID)
                                        ? "shop/shop_1st_iap"
                                        : "shop/crystal_name_" + id);
        case ShopTab::ITEMS:
            return Phrases::GetText("shop/item_name" + id);
        case ShopTab::PACKS:
            return Phrases::GetText("shop/salebundle_name" + id);
        case ShopTab::ANCIENT_COINS: {  // goods without a text here use the name of their item
            const std::string key = "shop/shop_ancient_" + id;
            const Gifts gifts = row.GetGifts();
            if (Ui::Get().texts.Has(key) || gifts.empty()) return Phrases::GetText(key);
            return Phrases::GetItemName(*gifts[0], false);
        }
        default:
            return bundle ? Phrases::GetText("shop/" + std::string(tab == ShopTab::DAILY ? "daily" : "weekly") +
                                             "_bundle_" + id)
                          : Phrases::GetItemName(row.GetGiftItem(), false);
    }
}
